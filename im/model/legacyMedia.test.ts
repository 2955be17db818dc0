/*
 * Checks which addresses of media are let through, from the web and from the app's own folders,
 * and what a message keeps once the saved copies of older history are gone. One voice message
 * whose medium is such a saved copy serves as the base, and each case changes a few of its fields.
 * The remaining tests cover the status and the kind that are told of a medium.
 */
import { ImMessageType } from './imEnums';
import {
  invalidateGeneratedLegacyMedia,
  legacyMediaState,
  legacyNativeMediaUri,
  legacyRemoteMediaUri,
  nativeImMessageMedia,
} from './legacyMedia';
import type { NativeImMessage } from './nativeImMessage';

const FOLDER = 'file:///data/user/0/app.example/cache';
/**
 * Built to fit the pattern for saved copies exactly: 18 times '0-' makes the 36 characters of the
 * folder's id, 32 times '0a' the 64 of the file's name.
 */
const GENERATED = `${FOLDER}/legacy-im-history-${'0-'.repeat(18)}/media/${'0a'.repeat(32)}.jpg`;

const MESSAGE: NativeImMessage = {
  id: 'm1',
  conversationKind: 'private',
  targetId: 'you',
  senderUserId: 'you',
  sentTime: 5,
  outgoing: false,
  delivery: 'sent',
  historySource: 'rongcloud',
  text: '',
  mediaUri: GENERATED,
  mediaLocalUri: GENERATED,
  mediaThumbnailUri: `${FOLDER}/a.jpg`,
  legacyMedia: { status: 'available' },
  raw: { messageType: ImMessageType.VOICE },
};

// Accepted addresses come back as the URL parser writes them, with the host in lower case. The
// last one is too long, since its path alone has 8192 characters besides the slash.
test.each([
  ['https://A.example/b', 'https://a.example/b'],
  ['http://a.example/', 'http://a.example/'],
  ['https://me@a.example/', undefined],
  ['https://a.example/#b', undefined],
  ['file:///a', undefined],
  [`https://a.example/${'a'.repeat(8192)}`, undefined],
])('a medium from %s: %s', (address, uri) => {
  expect(legacyRemoteMediaUri(address)).toBe(uri);
});

// The parser itself resolves the plain '..', which leads to a folder that isn't listed. Written as
// ..%2f it survives parsing and shows only after decoding. %ff is no valid UTF-8, so it can't be
// decoded at all.
test.each([
  [`${FOLDER}/a%20b.jpg`, true],
  ['file:///data/data/app.example/files/a', true],
  ['file:///data/data/app.example/shared_prefs/a', false],
  ['file:///data/user/0/app.example/cache', false],
  ['file:///sdcard/a', false],
  [`${FOLDER}/../databases/a`, false],
  [`${FOLDER}/..%2fdatabases/a`, false],
  [`${FOLDER}/a%00`, false],
  [`${FOLDER}/a%5cb`, false],
  [`${FOLDER}/%ff`, false],
  [`${FOLDER}/a?b`, false],
  [FOLDER.replace('///', '//host/'), false],
])('whether the app may show %s', (address, isAllowed) => {
  expect(legacyNativeMediaUri(address)).toBe(isAllowed ? address : undefined);
});

test('saved copies are forgotten with their cache, whatever else a message has stays', () => {
  const legacyMedia = { status: 'unavailable', reason: 'cache-rebuilt' };
  const { mediaUri: _uri, mediaLocalUri: _localUri, ...rest } = MESSAGE;
  // toStrictEqual also demands that the two addresses are absent as keys; toEqual would accept
  // them as undefined.
  expect(invalidateGeneratedLegacyMedia(MESSAGE)).toStrictEqual({ ...rest, legacyMedia });

  const remote = { ...MESSAGE, mediaUri: 'https://a.example/', mediaLocalUri: undefined };
  // toBe asks for the very same object: a message with nothing to forget isn't copied.
  expect(invalidateGeneratedLegacyMedia(remote)).toBe(remote);
  const withThumbnail = { ...remote, mediaThumbnailUri: GENERATED };
  // Losing only the thumbnail leaves the state of the medium alone, as its web address still works
  // as before.
  const { legacyMedia: kept, mediaThumbnailUri } = invalidateGeneratedLegacyMedia(withThumbnail);
  expect([kept, mediaThumbnailUri]).toEqual([MESSAGE.legacyMedia, undefined]);

  // Without the mark of the older history, even an address that fits the pattern is left as it is.
  const current = { ...MESSAGE, historySource: undefined };
  expect(invalidateGeneratedLegacyMedia(current)).toBe(current);
});

test('tells what is left of a medium', () => {
  // 'other' isn't a known reason and comes out as undefined, which toEqual treats like a missing
  // key.
  expect(legacyMediaState('a', undefined, 'other')).toEqual({ status: 'available' });
  expect(legacyMediaState(undefined, 'a', 'io')).toEqual({
    status: 'thumbnail-only',
    reason: 'io',
  });
  expect(legacyMediaState(undefined, undefined, 'cache_budget_rebuild_required')).toEqual({
    status: 'unavailable',
    reason: 'cache-budget-rebuild-required',
  });
});

test('tells the medium that a message shows', () => {
  expect(nativeImMessageMedia(MESSAGE)).toMatchObject({ kind: 'voice', legacyStatus: 'available' });
  // Both fields have to be missing: with legacyMedia alone the message would still tell of a
  // medium.
  const text = { ...MESSAGE, mediaUri: undefined, legacyMedia: undefined };
  expect(nativeImMessageMedia(text)).toBeUndefined();
});
