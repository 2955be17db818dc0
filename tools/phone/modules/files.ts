/*
 * Serves whole-file operations from the device's StoredFiles and downloads into the same store. A
 * download registers an AbortController under its uuid, gathers the body in memory while it emits
 * progress, and writes the file once the body is complete. Cancelling finds the controller by that
 * uuid.
 */
import type { Service } from '../NativeSide';
import { type Outgoing, requestOutside } from '../requestOutside';
import { StoredFiles } from '../StoredFiles';

const DOCUMENTS = 'file:///data/files/';
const CACHE = 'file:///data/cache/';
export const DIRECTORIES = {
  documentDirectory: DOCUMENTS,
  cacheDirectory: CACHE,
  bundleDirectory: 'asset:///',
};

type Reading = { encoding?: string; position?: number; length?: number };
type Way = { from: string; to: string };
type Download = { headers?: Record<string, string> };

/** The app's own files, read and written whole, and those that it fetches. */
export const files: Service = ({ device, emit }) => {
  const stored = StoredFiles.of(device);
  // Holds a download from its start until it ends in any way, so cancelling a finished or unknown
  // uuid does nothing.
  const running = new Map<string, AbortController>();

  async function download(url: string, to: string, uuid: string, { headers = {} }: Download) {
    const stopping = new AbortController();
    running.set(uuid, stopping);
    const { signal } = stopping;
    const outgoing = { method: 'GET', headers: Object.entries(headers), signal };
    try {
      return await fetchInto(to, url, uuid, outgoing);
    } catch (error) {
      // A cancelled download resolves with null; any other failure reaches the caller as an error.
      if (signal.aborted) return null;
      throw error;
    } finally {
      running.delete(uuid);
    }
  }

  async function fetchInto(to: string, url: string, uuid: string, outgoing: Outgoing) {
    const { incoming } = await requestOutside(device.standin, url, outgoing);
    const pieces: Buffer[] = [];
    // Without a content-length header the expected total is -1, while the written total still
    // grows with each piece.
    const totalBytesExpectedToWrite = Number(incoming.headers['content-length'] ?? -1);
    let totalBytesWritten = 0;
    for await (const piece of incoming) {
      pieces.push(piece);
      totalBytesWritten += piece.length;
      const data = { totalBytesWritten, totalBytesExpectedToWrite };
      emit('ExponentFileSystem', 'expo-file-system.downloadProgress', { uuid, data });
    }
    // Written only after the last piece, so a cancelled or broken transfer leaves what was stored
    // at this place untouched. An answer of any status is stored, and the caller tells them apart
    // by the returned status.
    stored.write(to, Buffer.concat(pieces));
    return {
      uri: to,
      status: incoming.statusCode,
      headers: Object.fromEntries(
        Object.entries(incoming.headers).map(([name, value]) => [name, String(value)]),
      ),
      mimeType: incoming.headers['content-type'] ?? null,
    };
  }

  return {
    expo: {
      ExponentFileSystem: {
        ...DIRECTORIES,
        getInfoAsync: (uri: string) => {
          const file = stored.find(uri);
          if (!file) {
            // Folders aren't stored: one exists as long as something is listed under it. The
            // replacement makes the uri end in exactly one slash whether or not it came with one.
            const isFolder = stored.list(uri.replace(/\/?$/, '/')).length > 0;
            return { exists: isFolder, isDirectory: isFolder, uri, size: 0 };
          }
          return { exists: true, isDirectory: false, uri, size: file.content.length };
        },
        readAsStringAsync: (uri: string, { encoding, position = 0, length }: Reading) => {
          // Position and length count bytes, not characters: position 2 and length 3 take bytes 2
          // to 4, and without a length the piece runs to the end.
          const end = length === undefined ? undefined : position + length;
          const piece = stored.read(uri).subarray(position, end);
          return piece.toString(encoding === 'base64' ? 'base64' : 'utf8');
        },
        writeAsStringAsync: (uri: string, text: string, { encoding }: Reading) => {
          stored.write(uri, Buffer.from(text, encoding === 'base64' ? 'base64' : 'utf8'));
        },
        deleteAsync: (uri: string) => stored.remove(uri),
        copyAsync: ({ from, to }: Way) => stored.write(to, stored.read(from)),
        moveAsync: ({ from, to }: Way) => {
          // The copy is written before the source is removed, so a failing write loses nothing.
          stored.write(to, stored.read(from));
          stored.remove(from);
        },
        makeDirectoryAsync: () => undefined,
        readDirectoryAsync: (uri: string) => {
          const paths = stored.list(uri).map((path) => path.slice(uri.length));
          // Only the first step of each path below the folder counts: a/x, a/y and b give a, a and
          // b, and the Set leaves a and b.
          return [...new Set(paths.map((path) => path.split('/')[0]))];
        },
        getContentUriAsync: (uri: string) => uri.replace('file://', 'content://files'),
        downloadResumableStartAsync: download,
        networkTaskCancelAsync: (uuid: string) => running.get(uuid)?.abort(),
      },
    },
  };
};
