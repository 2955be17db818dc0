/*
 * Runs `ChatFavorites` through saving, listing, sending and removing, with the chat's senders
 * mocked and files and key-value storage reset before each test. Most tests use the local source;
 * the two on paging replace its `list` to control what a page holds and when it arrives. `follow`
 * hands over the chat's present rights, so a test changes them by calling it again.
 */
import { MIB } from '@/im/model/attachmentPolicy';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { fileContents } from '@/platform/files/files.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { hideToast } from '@/ui/toast/toasts';
import { ChatFavorites, type ChatFavoritesInput } from './ChatFavorites';
import { localFavorites } from './localFavorites';
import type { FavoritePage, FavoriteSource } from './types';

const sendText = jest.fn(async () => true);
const sendAttachment = jest.fn(async () => true);
const onStatus = jest.fn();
const isCurrent = jest.fn(() => true);
const chat = {
  kind: 'private',
  targetId: 'you',
  sender: { isCurrent: () => true, sendText, sendAttachment },
  canRead: true,
  canSend: true,
  canSendAttachment: true,
  canSendManagedAttachment: true,
  onStatus,
  libraryScope: 'me',
  isCurrent,
} as const;

/**
 * `follow` comes before anything else, as it supplies the chat that the later calls work on.
 */
function open(changes: Partial<ChatFavoritesInput> = {}, source = localFavorites) {
  const favorites = new ChatFavorites(source);
  favorites.follow({ ...chat, ...changes });
  return favorites;
}

/**
 * Puts a file of the wanted size in the in-memory store, saves a message that points to it and
 * returns the item as the list shows it.
 */
async function saveFile(favorites: ChatFavorites, kind: 'image' | 'file', size: number) {
  const mediaLocalUri = 'file:///received/it.png';
  fileContents.set(mediaLocalUri, new Uint8Array(size));
  const media = { mediaKind: kind, mediaUri: mediaLocalUri, mediaLocalUri, fileName: 'it.png' };
  await favorites.save(receivedMessage(media));
  await favorites.show();
  const [item] = favorites.getState().items;
  if (!item) throw new Error('It was not saved');
  return item;
}

beforeAll(() => initI18n());
afterEach(() => hideToast());
// `clearAllMocks` forgets calls but keeps return values, so `isCurrent` has to be set back to true
// by hand after a test that made it false.
beforeEach(() => {
  jest.clearAllMocks();
  isCurrent.mockReturnValue(true);
  resetKeyValue();
  fileContents.clear();
});

test('a message that was saved goes out again from any chat, and the sheet makes room', async () => {
  const favorites = open();
  await favorites.save(receivedMessage({ text: 'Up the hill' }));
  await favorites.show();
  const [item] = favorites.getState().items;
  if (item) await favorites.send(item);
  expect(sendText).toHaveBeenCalledWith('private', 'you', 'Up the hill');
  expect(favorites.getState()).toMatchObject({ open: false, busy: false, error: null });
});

// One byte above 10 MiB: saving succeeds, and the refusal shows up only on sending, as an error in
// the state.
test('a picture too large for a chat is kept, but not sent', async () => {
  const favorites = open();
  await favorites.send(await saveFile(favorites, 'image', 10 * MIB + 1));
  expect(favorites.getState().error).toBe(t('social.mediaImageSizeExceeded'));
  expect(sendAttachment).not.toHaveBeenCalled();
});

// The right is withdrawn after `send` has started but before it is awaited, so a check made only
// at the start would let the file through.
test('what may not be sent any more by the time its file is ready stays', async () => {
  const favorites = open();
  const item = await saveFile(favorites, 'file', 10);
  const sending = favorites.send(item);
  favorites.follow({ ...chat, canSendManagedAttachment: false });
  await sending;
  expect(sendAttachment).not.toHaveBeenCalled();
});

// Each change alone makes a received message unfit to keep; text of nothing but spaces counts as
// no text.
test.each([
  { delivery: 'sending' },
  { recalled: 'visible' },
  { system: true },
  { mediaKind: 'voice', mediaUri: 'https://a.example/1.m4a' },
  { text: '  ' },
] as const)('%j is not kept', async (change) => {
  const favorites = open();
  await favorites.save(receivedMessage(change));
  expect(onStatus).toHaveBeenLastCalledWith(t('social.favoriteUnavailable'));
});

/**
 * Twenty is a full page here, and only a full one announces more: 45 items come as 20, 20 and 5.
 */
const toPage = (ids: readonly number[]): FavoritePage => ({
  items: ids.map((id) => ({ id, itemType: 'text', content: '', mediaUrls: [] })),
  received: ids.length,
  hasMore: ids.length === 20,
});
const idsFrom = (start: number, count: number) =>
  Array.from({ length: count }, (_, index) => start + index);

test('none is left out when one is deleted while the next page is on its way', async () => {
  let kept = idsFrom(0, 45);
  let tellDeleted = () => {};
  // The executor runs at once, so `tellDeleted` already resolves this promise when the source
  // below is used.
  const deleted = new Promise<void>((resolve) => {
    tellDeleted = resolve;
  });
  const source: FavoriteSource = {
    ...localFavorites,
    list: async (_chat, offset) => {
      // Cut before the wait, so the page shows the list as it stood when it was asked for.
      const page = toPage(kept.slice(offset, offset + 20));
      if (offset > 0) await deleted;
      return page;
    },
    remove: async (_chat, { id }) => {
      kept = kept.filter((other) => other !== id);
    },
  };
  const favorites = open({}, source);
  await favorites.show();
  const [first] = favorites.getState().items;
  const more = favorites.loadMore();
  if (first) await favorites.remove(first);
  tellDeleted();
  await more;
  // With id 0 gone, id 40 has moved from position 40 to 39. Asking from 40 would begin at id 41
  // and lose one, so the removal has to count in the offset.
  await favorites.loadMore();
  expect(favorites.getState().items.map(({ id }) => id)).toEqual(kept);
});

test('pages join without repeats, and a page that comes too late is dropped', async () => {
  const asked: number[] = [];
  const source: FavoriteSource = {
    ...localFavorites,
    list: async (_chat, offset) => {
      asked.push(offset);
      // The second page begins at 18 and repeats 18 and 19, so two pages of 20 join to 38 items.
      return toPage(idsFrom(offset === 0 ? 0 : 18, 20));
    },
  };
  const favorites = open({}, source);
  await favorites.show();
  // Two calls at once must lead to a single request, which is why 20 appears only once in `asked`.
  await Promise.all([favorites.loadMore(), favorites.loadMore()]);
  expect(favorites.getState().items).toHaveLength(38);
  const late = favorites.loadMore();
  isCurrent.mockReturnValue(false);
  await late;
  // The third request starts at 40, not 38: the offset counts the rows received, repeats included.
  expect([asked, favorites.getState().items.length]).toEqual([[0, 20, 40], 38]);
});
