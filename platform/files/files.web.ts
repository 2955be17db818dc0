/*
 * Serves files in the browser from two sources: "file:" addresses go to the kept files over
 * browserContents, and what the user has picked is fetched from its own address. Methods that
 * aren't replaced here come unchanged from createKeptFiles. Copying is what turns a picked file
 * into a kept one.
 */
import { toLocalAddress } from '@/platform/local-sites/localSites';
import { browserContents } from './browserContents';
import { createKeptFiles } from './keptFiles';
import type { Files } from './types';

const kept = createKeptFiles(browserContents);

/** What the user has picked stands behind a "blob:" or "data:" address. */
const isPicked = (uri: string) => !uri.startsWith('file:');
const readPicked = async (uri: string) => (await fetch(uri)).blob();

/** One for each content, for as long as the page stands. */
const addresses = new WeakMap<Uint8Array, string>();

export const files: Files = {
  ...kept,
  readSize: async (uri) => {
    if (!isPicked(uri)) return kept.readSize(uri);
    // A picked address that can no longer be fetched counts as a missing file, not as an error.
    const picked = await readPicked(uri).catch(() => null);
    return picked?.size ?? null;
  },
  readModificationTime: async (uri) => (isPicked(uri) ? null : kept.readModificationTime(uri)),
  readBytes: async (uri, offset, length) => {
    if (!isPicked(uri)) return kept.readBytes(uri, offset, length);
    // A blob's slice stops at its end: offset 8 and length 5 in a file of 10 bytes give 2 bytes.
    const piece = (await readPicked(uri)).slice(offset, offset + length);
    return new Uint8Array(await piece.arrayBuffer());
  },
  copy: async (from, to) => {
    if (!isPicked(from)) return kept.copy(from, to);
    const picked = await (await readPicked(from)).arrayBuffer();
    await browserContents.set(to, new Uint8Array(picked));
  },
  download: (url, ...rest) => kept.download(toLocalAddress(url), ...rest),
  /** Pictures that the app has drawn stand behind "blob:" addresses. */
  remove: async (uri) => (uri.startsWith('blob:') ? URL.revokeObjectURL(uri) : kept.remove(uri)),
  getContentAddress: async (uri) => {
    const data = await browserContents.get(uri);
    if (!data) throw new Error('FILE_NOT_FOUND');
    // The address hangs on the content object, which browserContents keeps the same between reads.
    // Repeated calls thus share one address, and a rewritten file gets a new one.
    const address = addresses.get(data) ?? URL.createObjectURL(new Blob([new Uint8Array(data)]));
    addresses.set(data, address);
    return address;
  },
};
