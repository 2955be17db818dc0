import type { Service } from '../NativeSide';
import { requestOutside } from '../requestOutside';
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

  async function download(url: string, to: string, uuid: string, { headers = {} }: Download) {
    const outgoing = { method: 'GET', headers: Object.entries(headers) };
    const { incoming } = await requestOutside(device.standin, url, outgoing);
    const pieces: Buffer[] = [];
    const totalBytesExpectedToWrite = Number(incoming.headers['content-length'] ?? -1);
    let totalBytesWritten = 0;
    for await (const piece of incoming) {
      pieces.push(piece);
      totalBytesWritten += piece.length;
      const data = { totalBytesWritten, totalBytesExpectedToWrite };
      emit('ExponentFileSystem', 'expo-file-system.downloadProgress', { uuid, data });
    }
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
          if (!file) return { exists: false, isDirectory: false };
          return { exists: true, isDirectory: false, uri, size: file.content.length };
        },
        readAsStringAsync: (uri: string, { encoding, position = 0, length }: Reading) => {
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
          stored.write(to, stored.read(from));
          stored.remove(from);
        },
        makeDirectoryAsync: () => undefined,
        readDirectoryAsync: (uri: string) => stored.list(uri).map((path) => path.slice(uri.length)),
        getContentUriAsync: (uri: string) => uri.replace('file://', 'content://files'),
        downloadResumableStartAsync: download,
      },
    },
  };
};
