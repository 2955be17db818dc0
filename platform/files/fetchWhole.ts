/*
 * Fetches an answer into memory as one byte array, whatever its status. Pieces from the body's
 * reader are collected and joined only at the end, and cancelling that reader is how an abort
 * reaches a read that is still waiting.
 */
import { concatBytes } from '@noble/hashes/utils.js';
import { httpFetch } from '@/platform/http/http';
import type { DownloadOptions } from './types';

/** Tells of every piece that comes, and stops between two. */
export async function fetchWhole(
  url: string,
  { headers, signal }: Pick<DownloadOptions, 'headers' | 'signal'>,
  onProgress: DownloadOptions['onProgress'],
) {
  const response = await httpFetch(url, { headers, signal });
  // Without the header this is 0, which onProgress takes as an unknown total.
  const expected = Number(response.headers.get('content-length') ?? 0);
  const pieces: Uint8Array[] = [];
  let written = 0;
  const reader = response.body?.getReader();
  const stop = () => void reader?.cancel().catch(() => {});
  signal?.addEventListener('abort', stop);
  try {
    for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
      pieces.push(next.value);
      written += next.value.length;
      onProgress?.(written, expected);
    }
  } finally {
    signal?.removeEventListener('abort', stop);
  }
  // A cancelled reader ends as if the body were complete, so without this check half a file would
  // pass for a whole one.
  if (signal?.aborted) throw new Error('DOWNLOAD_STOPPED');
  return { status: response.status, headers: response.headers, data: concatBytes(...pieces) };
}
