/*
 * Checks how ProfileEditor keeps, replaces, saves and drops a chosen picture, and what it reports
 * for a refused name. The .node modules for files, media and the picture editor hold state that
 * the tests share: choose() sets up the next picture, and fileContents shows which files are left.
 * Each test makes its own editor through open(), with a mocked update.
 */
import { fileContents } from '@/platform/files/files.node';
import { setPickedImage } from '@/platform/media/media.node';
import { knownPictures, setEncodedBytes } from '@/platform/picture-editor/pictureEditor.node';
import { initI18n } from '@/ui/i18n/i18n';
import { ProfileEditor } from './ProfileEditor';

beforeAll(initI18n);
// Files left by one test would upset the counts of the next.
beforeEach(() => {
  fileContents.clear();
  choose(1000);
});

/** The next picture, which takes so many bytes however small it is drawn. */
function choose(bytes: number) {
  const picture = { uri: 'file:///me.png', width: 500, height: 500 };
  knownPictures.set(picture.uri, picture);
  setPickedImage({ ...picture, sizes: [] });
  setEncodedBytes(() => bytes);
}

/**
 * The update succeeds unless a test queues another answer, and editor.open() returns the function
 * that closes the editor.
 */
function open(update = jest.fn(async () => true)) {
  const editor = new ProfileEditor(update);
  return { editor, update, close: editor.open() };
}

test('a picture waits until it is saved, and leaves no file behind', async () => {
  const { editor, update } = open();
  // Holds for the first save only; the second falls back to true.
  update.mockResolvedValueOnce(false);
  await editor.pickAvatar();
  const { avatar } = editor.getState();
  await editor.saveAvatar();
  expect(editor.getState()).toMatchObject({ avatar, error: '未能保存，请重试。', isSaving: false });
  await editor.saveAvatar();
  expect(update).toHaveBeenLastCalledWith({ avatar });
  expect(editor.getState()).toMatchObject({ avatar: null, error: null });
  expect(fileContents.size).toBe(0);
});

test('one that is too large is refused, and the one before it stays', async () => {
  const { editor } = open();
  await editor.pickAvatar();
  const { avatar } = editor.getState();
  // Drawing the picture smaller can't help here, as the encoder reports 200,000 bytes each time.
  choose(200_000);
  await editor.pickAvatar();
  expect(editor.getState()).toMatchObject({ avatar, error: '图片过大，请换一张。' });
  expect([...fileContents.keys()]).toEqual([avatar?.uri]);
});

test('one that was chosen for another wallet is dropped', async () => {
  const { editor, close } = open();
  // Not awaited yet, so that close() comes while the picking is still under way.
  const picking = editor.pickAvatar();
  close();
  await picking;
  expect(editor.getState().avatar).toBeNull();
  expect(fileContents.size).toBe(0);
});

test('a name that wasn’t saved says why', async () => {
  const { editor, update } = open();
  // A rejection differs from a false answer: its own message becomes the error text, not the
  // general one.
  update.mockRejectedValueOnce(new Error('这个昵称不可用'));
  expect(await editor.saveNickname('Admin')).toBe(false);
  expect(editor.getState().error).toBe('这个昵称不可用');
  expect(await editor.saveNickname('Ann')).toBe(true);
});
