import { File as DeviceFile } from 'expo-file-system';
import type { FormFile } from './types';

/** A file as a part of a form. The phone's fetch reads it when the form leaves. */
export async function formFile({ uri, name, type }: FormFile): Promise<File> {
  const part = { name, type, bytes: () => new DeviceFile(uri).bytes() };
  return part as unknown as File;
}
