/*
 * Serves picture uploads and what people keep: posts saved in the feed, and folders and items on
 * their shelf. The handlers pass the caller along with each request, so the shelf and the feed
 * work on that person's things. Lists are cut by the `pageOf` at the end, which returns a bare
 * slice, unlike the shared helper other routes import.
 */
import type { StandinRequest } from '../../http';
import type { FavoriteShelf } from '../favourites/FavoriteShelf';
import { countIn, fieldsOf, queryOf, textIn, wholeIn } from '../fields';
import type { MediaStore } from '../media/MediaStore';
import type { SocialFeed } from '../social/SocialFeed';
import { keepFormFile } from './mediaRoutes';
import type { Routes } from './route';

/** What people keep with the service; the shipped app keeps it on the phone. */
export function createFavoriteRoutes(
  favorites: FavoriteShelf,
  store: MediaStore,
  feed: SocialFeed,
): Routes {
  return {
    'POST /social/media': (person, request) => {
      const file = keepFormFile(store, person, request, 'image');
      return { url: store.pictureAddressOf(file), mediaType: file.mimeType };
    },
    'GET /social/favorites': (person, request) => ({
      posts: pageOf(feed.savedBy(person), request).map((post) => feed.describe(post, person)),
    }),
    'GET /social/folders': (person) => ({ folders: favorites.of(person).folders }),
    'POST /social/folders': (person, request) => favorites.addFolder(person, fieldsOf(request)),
    'DELETE /social/folders/*': (person, _request, id = '') => {
      favorites.removeFolder(person, id);
      return {};
    },
    'GET /social/favorite-items': (person, request) => ({
      items: pageOf(favorites.of(person).items, request),
    }),
    'POST /social/favorite-items': (person, request) => favorites.add(person, fieldsOf(request)),
    'DELETE /social/favorite-items/*': (person, _request, id = '') => {
      favorites.remove(person, id);
      return {};
    },
    'PUT /social/favorite-items/*/folder': (person, request, id = '') =>
      favorites.move(
        person,
        id,
        wholeIn(fieldsOf(request), 'folderId', 0, Number.MAX_SAFE_INTEGER),
      ),
    'POST /social/favorite-items/*/prepare-send': (person, request, id = '') => {
      // The item itself is not used: the lookup runs first so that an error it throws ends the
      // request. Nothing is sent here; the answer just repeats the target.
      favorites.get(person, id);
      return { targetUserId: textIn(fieldsOf(request), 'targetUserId') };
    },
  };
}

/**
 * Counts in entries, not pages: an offset of 40 without a limit gives entries 40 to 59. An offset
 * past the end gives an empty list.
 */
function pageOf<T>(list: readonly T[], request: StandinRequest): readonly T[] {
  const query = queryOf(request);
  const offset = countIn(query, 'offset', 0, Number.MAX_SAFE_INTEGER);
  return list.slice(offset, offset + countIn(query, 'limit', 20, 100));
}
