/*
 * Reads the file whole into memory and wraps it as a browser File; a missing one throws
 * FILE_NOT_FOUND.
 */
import { files } from './files';
import type { FormFile } from './types';

export async function formFile({ uri, name, type }: FormFile): Promise<File> {
  const size = await files.readSize(uri);
  if (size === null) throw new Error('FILE_NOT_FOUND');
  return new File([await files.readBytes(uri, 0, size)], name, { type });
}
