/*
 * Tests the library on the phone through its public functions, with files and storage held in
 * memory. Most tests save something and then compare two things: the list of items and the number
 * of files, so that a file without a record, or the reverse, would show. Some change the stored
 * text directly to reach states that would take too long to build, or that this code wouldn't
 * write.
 */
import { fileContents } from '@/platform/files/files.node';
import { keyValue, resetKeyValue } from '@/platform/key-value/keyValue.node';
import {
  listNativeImLocalLibrary,
  prepareNativeImLocalLibraryAttachment,
  readNativeImLocalLibraryItem,
  removeNativeImLocalLibrary,
  saveNativeImLocalLibrary,
} from './localLibrary';

/**
 * Itself JSON, so its quotes are escaped once more within the stored record.
 */
const SCOPE = '["selfhost","a1","wukongim","me"]';
const PICTURE = 'file:///picked/view.png';
const always = () => true;

const list = (scope = SCOPE) => listNativeImLocalLibrary(scope, 'favorites', always);
const saveText = (content: string, sourceMessageId?: string) =>
  saveNativeImLocalLibrary(SCOPE, 'favorites', { content, sourceMessageId }, always);

/**
 * Each call saves the same 100-byte picture under another name. `isCurrent` can be replaced to
 * make the user leave partway.
 */
function saveFile(name: string, isCurrent = always) {
  const attachment = { kind: 'file', uri: PICTURE, name, mimeType: 'text/plain' } as const;
  return saveNativeImLocalLibrary(SCOPE, 'favorites', { content: name, attachment }, isCurrent);
}

/** Changes what is stored, as an older or broken app might. */
function rewrite(change: (text: string) => string): void {
  for (const key of keyValue.keys()) keyValue.set(key, change(keyValue.get(key) ?? ''));
}

beforeEach(() => {
  resetKeyValue();
  fileContents.clear();
  // The picked file counts in `fileContents.size` too: an empty library leaves 1 there, not 0.
  fileContents.set(PICTURE, new Uint8Array(100));
});

test('what is saved at the same moment all lands, each message once', async () => {
  // None waits for another. The third must find the first one's message and get the same item
  // back, which works only if the saves take turns.
  const ids = await Promise.all([saveText('a', 'm1'), saveText('b'), saveText('a', 'm1')]);
  expect(ids[2]).toEqual(ids[0]);
  expect((await list()).map(({ content }) => content)).toEqual(['b', 'a']);
  // Holds even within one millisecond, because an id is at least one above the highest so far.
  expect(ids[1].id).toBeGreaterThan(ids[0].id);
  expect(await list('["selfhost","a1","wukongim","other"]')).toEqual([]);
});

// The shown name keeps its letters but loses its path, while the stored file gets a random name
// and a plain ending, or `bin` where there is none it can use.
test.each([
  ['plan.PDF', 'plan.PDF', 'pdf'],
  ['план.план', 'план.план', 'bin'],
  ['../../secret/notes', 'notes', 'bin'],
])('a file named "%s" can be read again', async (given, name, ending) => {
  await saveFile(given);
  const [item] = await list();
  expect(item?.attachment?.name).toBe(name);
  expect(item?.attachment?.uri).toMatch(new RegExp(`/favorites/[\\da-f-]{36}\\.${ending}$`));
});

test('a file is sent as a copy, and no longer once it is lost', async () => {
  const { id, attachment } = await saveFile('plan.txt');
  const uri = attachment?.uri ?? '';
  const copy = await prepareNativeImLocalLibraryAttachment(SCOPE, 'favorites', id, always);
  expect(copy.uri).toMatch(/^file:\/\/\/cache\/im-library-outgoing\/.*\.txt$/);
  // The copy comes on top of the library's own file, which must still be there after sending.
  expect([fileContents.has(copy.uri), fileContents.has(uri)]).toEqual([true, true]);

  fileContents.delete(uri);
  const lost = readNativeImLocalLibraryItem(SCOPE, 'favorites', id, always);
  await expect(lost).rejects.toThrow('social.favoriteUnavailable');
  // A lost file makes reading the item fail, but its record stays and can still be removed.
  expect(await list()).toHaveLength(1);
});

test('whoever leaves while a file is being copied keeps nothing, at whatever moment', async () => {
  // `moment` is how many times `isCurrent` says yes before it says no. At 0 the first check
  // already fails; each round gets one check further, until a save comes through and ends the
  // test.
  for (let moment = 0; moment < 8; moment += 1) {
    let asked = 0;
    const saving = saveFile('plan.txt', () => asked++ < moment);
    const outcome = await saving.then(() => 'saved', String);
    // Saved means one item and two files, the picked one and its copy. Otherwise there must be no
    // item and no leftover copy.
    const expected = outcome === 'saved' ? [1, 2] : [0, 1];
    expect([(await list()).length, fileContents.size]).toEqual(expected);
    if (outcome === 'saved') return;
    expect(outcome).toContain('NATIVE_IM_IDENTITY_STALE');
  }
  throw new Error('It was never saved');
});

test('a deleted favourite takes its file along', async () => {
  const { id } = await saveFile('plan.txt');
  await removeNativeImLocalLibrary(SCOPE, 'favorites', id, always);
  expect([await list(), fileContents.size]).toEqual([[], 1]);
});

test('a full library takes nothing more', async () => {
  const { id } = await saveFile('plan.txt');
  // Makes the stored file seem 100 bytes short of the 536870912 allowed. The next 100 bytes reach
  // the limit exactly and fit; the ones after that don't.
  rewrite((text) => text.replaceAll('"size":100', '"size":536870812'));
  await saveFile('fits.txt');
  await expect(saveFile('more.txt')).rejects.toThrow('social.localLibraryLimitReached');
  // The picked file and two copies: the refused save has left none behind.
  expect(fileContents.size).toBe(3);

  await removeNativeImLocalLibrary(SCOPE, 'favorites', id, always);
  // One file is left, so 499 texts fill the library to 500 items. They name no message, so equal
  // texts are each kept.
  for (let count = 1; count < 500; count += 1) await saveText('a');
  await expect(saveText('a')).rejects.toThrow('social.localLibraryLimitReached');
});

// Each change breaks one thing that reading checks: the scope, the version, the place of the file,
// or the JSON itself.
test.each([
  ['another user', (text: string) => text.replace('\\"me\\"', '\\"you\\"')],
  ['a later version', (text: string) => text.replace('"version":1', '"version":2')],
  ['a file elsewhere', (text: string) => text.replaceAll('/favorites/', '/favorites/../../')],
  ['half a record', (text: string) => text.slice(0, 50)],
])('a record of %s is left as it is', async (_what, change) => {
  await saveFile('plan.txt');
  rewrite(change);
  // Besides failing, a save mustn't write over a record it can't read; it may still be of use to
  // whoever can.
  const before = keyValue.keys().map((key) => keyValue.get(key));
  await expect(saveText('a')).rejects.toThrow('social.localLibraryUnavailable');
  expect(keyValue.keys().map((key) => keyValue.get(key))).toEqual(before);
});
