import { MIB } from '@/im/model/attachmentPolicy';
import { fileContents } from '@/platform/files/files.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { setPicker } from '@/platform/media/media.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { ChatStickers } from './ChatStickers';

const sendAttachment = jest.fn(async () => true);
const isCurrent = jest.fn(() => true);
const chat = {
  kind: 'group',
  targetId: 'g1',
  sender: { isCurrent: () => true, sendText: async () => true, sendAttachment },
  enabled: true,
  onStatus: () => {},
  libraryScope: 'me',
  isCurrent,
} as const;

function open() {
  const stickers = new ChatStickers();
  stickers.follow(chat);
  return stickers;
}

/**
 * Puts a file of `size` bytes where the picker will point. Without a `mimeType` the picker tells
 * no type at all.
 */
function offer(name: string, mimeType?: string, size = 10): void {
  const uri = 'file:///picked/it';
  fileContents.set(uri, new Uint8Array(size));
  setPicker(async () => [{ uri, name, mimeType }]);
}

beforeAll(() => initI18n());
beforeEach(() => {
  jest.clearAllMocks();
  // Clearing the mocks forgets their calls but not a changed return value, so this is set back by
  // hand.
  isCurrent.mockReturnValue(true);
  resetKeyValue();
  fileContents.clear();
});

test('a sticker is sent as it is, and not while the chat takes none', async () => {
  // The picker's type says nothing useful here, so `image/png` has to come from the ending,
  // whatever its case.
  offer('Wave.PNG', 'application/octet-stream');
  const stickers = open();
  await stickers.add();
  const [wave] = stickers.getState().items;
  if (!wave) throw new Error('It was not added');
  // Following again with `enabled` off must count at once, for a sticker that was already listed.
  stickers.follow({ ...chat, enabled: false });
  await stickers.send(wave);
  expect(sendAttachment).not.toHaveBeenCalled();
  stickers.follow(chat);
  await stickers.send(wave);
  const sent = { kind: 'image', name: 'Wave.PNG', mimeType: 'image/png', original: true };
  expect(sendAttachment).toHaveBeenCalledWith('group', 'g1', expect.objectContaining(sent));
});

// In order: an ending that is no picture's, a picture's ending with a film's type, one byte above
// the limit, and no bytes at all.
test.each([
  ['notes.txt', 'text/plain', 10, 'social.stickerImageRequired'],
  ['film.png', 'video/mp4', 10, 'social.stickerImageRequired'],
  ['huge.png', 'image/png', 10 * MIB + 1, 'social.mediaImageSizeExceeded'],
  ['empty.png', 'image/png', 0, 'social.mediaUnavailable'],
] as const)('%s (%s, %i bytes) is refused', async (name, mimeType, size, key) => {
  offer(name, mimeType, size);
  const stickers = open();
  await stickers.add();
  expect(stickers.getState()).toMatchObject({ items: [], busy: false, error: t(key) });
});

test('a picture chosen for a user who has left meanwhile is not kept', async () => {
  offer('wave.png', 'image/png');
  const stickers = open();
  const adding = stickers.add();
  // `add` has already passed its first check and is waiting for the picker, so this hits the check
  // after the choice.
  isCurrent.mockReturnValue(false);
  await adding;
  isCurrent.mockReturnValue(true);
  await stickers.show();
  expect(stickers.getState()).toMatchObject({ items: [], error: null });
});
