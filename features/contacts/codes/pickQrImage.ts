import { scanQrFromImage } from '@/platform/camera/scanQrFromImage';
import { media } from '@/platform/media/media';

/** The texts of all codes in a picture that the user chooses, each once; null when they choose none. */
export async function pickQrImage(): Promise<readonly string[] | null> {
  const picture = await media.pickImage();
  if (!picture) return null;
  const texts = (await scanQrFromImage(picture.uri)).map((text) => text.trim());
  return [...new Set(texts.filter((text) => text !== ''))];
}
