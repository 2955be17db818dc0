/*
 * Keeps files in a Map that the caller hands in, so whoever holds the Map can fill it or look into
 * it directly. The Map answers at once, so copying and moving happen without a gap in which other
 * code could run. Folders are only beginnings of addresses: makeFolder has nothing to do, and
 * remove finds a folder's files by prefix.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import { clock } from '@/platform/clock/clock';
import { httpFetch } from '@/platform/http/http';
import type { Files } from './types';

/** Files for as long as the process runs, where there is no phone to keep them. */
export function createMemoryFiles(contents: Map<string, Uint8Array>): Files {
  // The methods that call this are async, so the error reaches their callers as a rejection.
  const read = (uri: string) => {
    const data = contents.get(uri);
    if (!data) throw new Error('FILE_NOT_FOUND');
    return data;
  };

  /** Each writing makes a new content, which counts from the first question about its time. */
  const times = new WeakMap<Uint8Array, number>();

  return {
    cacheDirectory: 'file:///cache/',
    documentDirectory: 'file:///documents/',
    makeFolder: async () => {},
    // An empty file has size 0; only a missing one gives null.
    readSize: async (uri) => contents.get(uri)?.length ?? null,
    readModificationTime: async (uri) => {
      const data = contents.get(uri);
      if (!data) return null;
      // The first question fixes the time for this content object. A copy shares the object and so
      // its time as well.
      const time = times.get(data) ?? clock.phoneNow();
      times.set(data, time);
      return time;
    },
    // Copies the range, as subarray alone would hand out a view through which the stored file
    // could be changed.
    readBytes: async (uri, offset, length) =>
      new Uint8Array(read(uri).subarray(offset, offset + length)),
    readText: async (uri) => new TextDecoder().decode(read(uri)),
    writeText: async (uri, text) => {
      contents.set(uri, utf8ToBytes(text));
    },
    readBase64: async (uri) => base64.encode(read(uri)),
    writeBase64: async (uri, data) => {
      contents.set(uri, base64.decode(data));
    },
    copy: async (from, to) => {
      contents.set(to, read(from));
    },
    move: async (from, to) => {
      contents.set(to, read(from));
      contents.delete(from);
    },
    remove: async (uri) => {
      // The keys are copied before the loop, which deletes from the same Map.
      for (const path of [...contents.keys()]) {
        if (path === uri || (uri.endsWith('/') && path.startsWith(uri))) contents.delete(path);
      }
    },
    download: async (url, to, { headers, onProgress } = {}) => {
      const response = await httpFetch(url, { headers });
      const data = new Uint8Array(await response.arrayBuffer());
      // The body comes in one go, so progress is told once, as complete: 500 bytes give 500 of
      // 500.
      onProgress?.(data.length, data.length);
      // Stored only after the whole body has arrived, so a failed request leaves an earlier file
      // as it was.
      contents.set(to, data);
      return {
        status: response.status,
        headers: Object.fromEntries(response.headers.entries()),
        mimeType: response.headers.get('content-type'),
      };
    },
    sha256: async (uri) => bytesToHex(sha256(read(uri))),
    getContentAddress: async (uri) => {
      // Called only for its error, so that a missing file gets no address.
      read(uri);
      return uri.replace('file:', 'content:');
    },
  };
}
