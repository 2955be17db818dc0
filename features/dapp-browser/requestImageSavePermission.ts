import { media } from '@/platform/media/media';

/** From Android 13 on, adding pictures needs no permission, and the user isn't asked. */
export async function requestImageSavePermission(): Promise<{ granted: boolean }> {
  const { status } = await media.savePermission.request();
  return { granted: status === 'granted' };
}
