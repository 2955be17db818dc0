/*
 * Reads and changes the user's favourites, their folders and the items kept in them. Each exported
 * function builds a path and, where needed, a body, and passes them to `call`, which puts the
 * social root in front and turns the awaited answer into a record. Nothing is cached here, so a
 * list read earlier doesn't change after a create, move or delete.
 */
import { type ImRecord, toRecord } from './answers';
import { type ImRequestOptions, imRequest } from './imRequest';
import { IM_ROOT } from './requestPath';

const PAGE_SIZE = 20;
const NO_FOLDER = 0;

/** Gives `posts`. */
export function listImSocialFavorites(limit = PAGE_SIZE, offset = 0): Promise<ImRecord> {
  return call('favorites', { searchParams: { limit, offset } });
}

/** Gives `folders`. */
export function listImSocialFolders(): Promise<ImRecord> {
  return call('folders');
}

export function createImSocialFolder(name: string): Promise<ImRecord> {
  // A name of blanks alone is sent as an empty string; no check stops it here.
  return call('folders', { method: 'POST', json: { name: name.trim() } });
}

export function deleteImSocialFolder(folderId: number): Promise<ImRecord> {
  return call(`folders/${folderId}`, { method: 'DELETE' });
}

export function addImSocialFolderItem(
  folderId: number,
  postId: string | number,
): Promise<ImRecord> {
  // The post's id may be text, so it is encoded to stay one segment: "a/b" becomes "a%2Fb".
  return call(`folders/${folderId}/posts/${encodeURIComponent(postId)}`, { method: 'POST' });
}

/** Gives `items`. */
export function listImSocialFavoriteItems(limit = PAGE_SIZE, offset = 0): Promise<ImRecord> {
  return call('favorite-items', { searchParams: { limit, offset } });
}

export function createImSocialFavoriteItem(item: ImRecord): Promise<ImRecord> {
  // The item is spread last, so a `folderId` of its own replaces the default 0.
  return call('favorite-items', { method: 'POST', json: { folderId: NO_FOLDER, ...item } });
}

export function updateImSocialFavoriteItemFolder(
  itemId: string | number,
  folderId = NO_FOLDER,
): Promise<ImRecord> {
  // Without a folder given, 0 is sent.
  return call(`${itemPath(itemId)}/folder`, { method: 'PUT', json: { folderId } });
}

export function deleteImSocialFavoriteItem(itemId: string | number): Promise<ImRecord> {
  return call(itemPath(itemId), { method: 'DELETE' });
}

/** Gives the `targetUserId` to whom the item may go. */
export function prepareSendImSocialFavoriteItem(
  itemId: string | number,
  targetUserId: string,
): Promise<ImRecord> {
  return call(`${itemPath(itemId)}/prepare-send`, { method: 'POST', json: { targetUserId } });
}

function itemPath(itemId: string | number): string {
  return `favorite-items/${encodeURIComponent(itemId)}`;
}

async function call(path: string, options?: ImRequestOptions): Promise<ImRecord> {
  return toRecord(await imRequest(`${IM_ROOT}/social/${path}`, options));
}
