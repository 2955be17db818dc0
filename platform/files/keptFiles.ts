/*
 * Builds the file operations over a store that maps addresses to byte arrays. Folders don't exist
 * on their own: they are shared beginnings of addresses, so listing and removing search the keys.
 * A write replaces the whole content, and reading a missing file throws FILE_NOT_FOUND, while its
 * size and time are null.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import { clock } from '@/platform/clock/clock';
import { fetchWhole } from './fetchWhole';
import type { Files } from './types';

/** Where the files lie, by their addresses: a Map will do. */
export interface FileContents {
  get(uri: string): MaybeLater<Uint8Array | undefined>;
  set(uri: string, data: Uint8Array): MaybeLater<unknown>;
  delete(uri: string): MaybeLater<unknown>;
  keys(): MaybeLater<Iterable<string>>;
}

/**
 * Lets a plain Map and a database both serve as the store; the methods await either.
 */
type MaybeLater<Value> = Value | Promise<Value>;

/** Files where there is no phone to keep them. */
export function createKeptFiles(contents: FileContents): Files {
  const read = async (uri: string) => {
    const data = await contents.get(uri);
    // An empty file passes, since an array of length 0 is still truthy.
    if (!data) throw new Error('FILE_NOT_FOUND');
    return data;
  };

  /** Each writing makes a new content, which counts from the first question about its time. */
  const times = new WeakMap<Uint8Array, number>();

  return {
    cacheDirectory: 'file:///cache/',
    documentDirectory: 'file:///documents/',
    makeFolder: async () => {},
    list: async (folder) => {
      const paths = [...(await contents.keys())].filter((path) => path.startsWith(folder));
      // With "a/1", "a/2" and "b" below the folder this gives "a" and "b". The folder must end in
      // "/", or the first part would be empty.
      return [...new Set(paths.map((path) => path.slice(folder.length).split('/')[0] ?? ''))];
    },
    readSize: async (uri) => (await contents.get(uri))?.length ?? null,
    readModificationTime: async (uri) => {
      const data = await contents.get(uri);
      if (!data) return null;
      // The time belongs to the content object, so it holds only as long as the store gives back
      // the same one.
      const time = times.get(data) ?? clock.phoneNow();
      times.set(data, time);
      return time;
    },
    // A subarray is a view of the stored bytes; the copy keeps a caller's changes out of the file.
    readBytes: async (uri, offset, length) =>
      new Uint8Array((await read(uri)).subarray(offset, offset + length)),
    readText: async (uri) => new TextDecoder().decode(await read(uri)),
    writeText: async (uri, text) => {
      await contents.set(uri, utf8ToBytes(text));
    },
    readBase64: async (uri) => base64.encode(await read(uri)),
    writeBase64: async (uri, data) => {
      await contents.set(uri, base64.decode(data));
    },
    copy: async (from, to) => {
      await contents.set(to, await read(from));
    },
    move: async (from, to) => {
      // Writing comes first, so that a failed write leaves the source in place.
      await contents.set(to, await read(from));
      await contents.delete(from);
    },
    remove: async (uri) => {
      for (const path of [...(await contents.keys())]) {
        if (path === uri || (uri.endsWith('/') && path.startsWith(uri)))
          await contents.delete(path);
      }
    },
    download: async (url, to, { headers, onProgress, signal } = {}) => {
      const answer = await fetchWhole(url, { headers, signal }, onProgress).catch((error) => {
        // An abort during the request arrives as the HTTP layer's own error and is renamed here;
        // other failures pass unchanged.
        throw signal?.aborted ? new Error('DOWNLOAD_STOPPED') : error;
      });
      await contents.set(to, answer.data);
      return {
        status: answer.status,
        headers: Object.fromEntries(answer.headers.entries()),
        mimeType: answer.headers.get('content-type'),
      };
    },
    sha256: async (uri) => bytesToHex(sha256(await read(uri))),
    getContentAddress: async (uri) => {
      await read(uri);
      return uri.replace('file:', 'content:');
    },
  };
}
