import { readQrCode } from './readQrCode';

export async function scanQrFromImage(uri: string): Promise<string[]> {
  const image = new Image();
  image.src = uri;
  await image.decode();
  const text = readQrCode(image, image.naturalWidth, image.naturalHeight);
  return text === null ? [] : [text];
}
