import { files } from '@/platform/files/files';

const LOCAL = /^(?:file:\/\/|content:\/\/|\/)/i;

/** The address of a file on this device, if it is there and holds anything. */
export async function usableLocalMedia(uri: string): Promise<string | undefined> {
  if (!LOCAL.test(uri)) return undefined;
  const address = uri.startsWith('/') ? `file://${uri}` : uri;
  const size = await files.readSize(address).catch(() => null);
  return size ? address : undefined;
}
