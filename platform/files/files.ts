/*
 * Works on the phone's files through Expo: mostly with the legacy functions, and with the newer
 * File class for modification times and byte ranges. Texts and base64 are read whole, while sha256
 * walks through a file in pieces, so that a large one needn't fit into memory. A download with a
 * signal goes through runUntil, which cancels the task on an abort.
 */
import { File as DeviceFile, FileMode } from 'expo-file-system';
import * as FileSystem from 'expo-file-system/legacy';
import { createHash } from 'react-native-quick-crypto';
import type { Files } from './types';

/** A multiple of three, so that the pieces' base64 texts end without padding. */
const PIECE = 3 * 1024 * 1024;
const base64 = { encoding: 'base64' } as const;

async function readSize(uri: string): Promise<number | null> {
  const info = await FileSystem.getInfoAsync(uri);
  return info.exists && !info.isDirectory ? info.size : null;
}

/** Nothing when it was stopped; rejects when it can't be. */
async function runUntil(signal: AbortSignal, task: FileSystem.DownloadResumable) {
  // A signal that has already aborted fires no further event, so the listener below would wait in
  // vain.
  if (signal.aborted) return undefined;
  let stop = () => {};
  // This promise settles only when cancelling fails. When cancelling works, downloadAsync itself
  // ends without a result and wins the race.
  const failedStop = new Promise<never>((_, reject) => {
    stop = () => void task.cancelAsync().catch(reject);
  });
  signal.addEventListener('abort', stop);
  try {
    return await Promise.race([task.downloadAsync(), failedStop]);
  } finally {
    signal.removeEventListener('abort', stop);
  }
}

export const files: Files = {
  cacheDirectory: FileSystem.cacheDirectory,
  documentDirectory: FileSystem.documentDirectory,
  makeFolder: (uri) => FileSystem.makeDirectoryAsync(uri, { intermediates: true }),
  list: async (folder) => {
    // Reading a missing folder would reject, so its existence is asked first.
    const { exists } = await FileSystem.getInfoAsync(folder);
    return exists ? FileSystem.readDirectoryAsync(folder) : [];
  },
  readSize,
  readModificationTime: async (uri) => new DeviceFile(uri).lastModified,
  readBytes: async (uri, offset, length) => {
    const file = new DeviceFile(uri).open(FileMode.ReadOnly);
    try {
      // Setting the offset moves the open handle, so the read below starts there.
      file.offset = offset;
      return file.readBytes(length);
    } finally {
      // The handle belongs to the system and must be given back even when the read throws.
      file.close();
    }
  },
  readText: (uri) => FileSystem.readAsStringAsync(uri),
  writeText: (uri, text) => FileSystem.writeAsStringAsync(uri, text),
  readBase64: (uri) => FileSystem.readAsStringAsync(uri, base64),
  writeBase64: (uri, data) => FileSystem.writeAsStringAsync(uri, data, base64),
  copy: (from, to) => FileSystem.copyAsync({ from, to }),
  move: (from, to) => FileSystem.moveAsync({ from, to }),
  remove: (uri) => FileSystem.deleteAsync(uri, { idempotent: true }),

  download: async (url, to, { headers, onProgress, signal } = {}) => {
    // A total below zero, such as -1 for an unknown length, is passed on as 0.
    const task = FileSystem.createDownloadResumable(url, to, { headers }, (progress) =>
      onProgress?.(progress.totalBytesWritten, Math.max(0, progress.totalBytesExpectedToWrite)),
    );
    const result = signal ? await runUntil(signal, task) : await task.downloadAsync();
    // Both tests are needed: a cancelled task leaves no result, but an abort just as the last
    // bytes arrive can still leave one.
    if (!result || signal?.aborted) throw new Error('DOWNLOAD_STOPPED');
    return {
      status: result.status,
      headers: Object.fromEntries(
        Object.entries(result.headers).map(([name, value]) => [name.toLowerCase(), value]),
      ),
      mimeType: result.mimeType,
    };
  },

  sha256: async (uri) => {
    const size = await readSize(uri);
    if (size === null) throw new Error('FILE_NOT_FOUND');
    const hash = createHash('sha256');
    // A file of 7 MiB is read at 0, 3 and 6 MiB, the last time for the 1 MiB that is left. Only
    // that last piece can end in padding.
    for (let position = 0; position < size; position += PIECE) {
      const piece = { ...base64, position, length: PIECE };
      hash.update(await FileSystem.readAsStringAsync(uri, piece), 'base64');
    }
    return hash.digest('hex');
  },

  getContentAddress: (uri) => FileSystem.getContentUriAsync(uri),
};
