import { formFile } from '@/platform/files/formFile';
import type { FormFile } from '@/platform/files/types';
import { imRequest } from './imRequest';

const TIMEOUT_MS = 60_000;

/** Sends one file as a form, after the form's other fields. */
export async function uploadImFile(
  path: string,
  file: FormFile,
  {
    fields = {},
    signal,
    beforeSend,
  }: {
    fields?: Readonly<Record<string, string>>;
    signal?: AbortSignal;
    beforeSend?: () => void;
  } = {},
): Promise<unknown> {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) body.append(name, value);
  body.append('file', await formFile(file));
  const headers = { Accept: 'application/json' };
  return imRequest(path, {
    method: 'POST',
    body,
    headers,
    timeout: TIMEOUT_MS,
    signal,
    beforeSend,
  });
}

/** The service tells pictures apart by their names, too. */
export function pictureExtension(mimeType: string): '.png' | '.jpg' {
  return mimeType === 'image/png' ? '.png' : '.jpg';
}
