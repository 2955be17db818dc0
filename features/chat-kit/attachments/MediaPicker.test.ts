/*
 * Takes a `MediaPicker` through picking, confirming and changes of chat, using the node versions
 * of the system picker, the files and the picture editor. Those keep their state in modules that
 * the tests share, so it is set anew before each test. What the user would see is read from the
 * picker's state and from the calls to `onError` and `onSend`.
 */
import { MIB } from '@/im/model/attachmentPolicy';
import { fileContents } from '@/platform/files/files.node';
import { setPicker } from '@/platform/media/media.node';
import { knownPictures, setEncodedBytes } from '@/platform/picture-editor/pictureEditor.node';
import { t } from '@/ui/i18n/t';
import { MediaPicker, type MediaPickerInput } from './MediaPicker';

const PHOTO = { uri: 'file:///picked/photo.jpg', name: 'photo.jpg', width: 800, height: 600 };
const onSend = jest.fn(async () => true);
const onError = jest.fn();
/**
 * `follow` compares this function by identity. A new one at each call would count as a change of
 * chat and reset the picker.
 */
const isCurrent = () => true;
const chat = { scope: 'chat', enabled: true, canPickManaged: false, onSend, onError, isCurrent };

/**
 * A picker without ports ignores `pick` and `confirm`, so `follow` has to come first.
 */
function open(changes: Partial<MediaPickerInput> = {}): MediaPicker {
  const picker = new MediaPicker();
  picker.follow({ ...chat, ...changes });
  return picker;
}

/** The user chooses a photo of so many bytes. */
function offer(size: number): void {
  fileContents.set(PHOTO.uri, new Uint8Array(size));
  setPicker(async () => [PHOTO]);
}

beforeEach(() => {
  onSend.mockReset().mockResolvedValue(true);
  onError.mockReset();
  knownPictures.set(PHOTO.uri, PHOTO);
  // Differs from the 5000 bytes of the source, so that a size of 1000 proves that the encoded
  // picture was sent.
  setEncodedBytes(() => 1000);
  offer(5000);
});

test('what was picked waits for a confirmation, and nothing else is picked meanwhile', async () => {
  const onSent = jest.fn();
  const picker = open({ onSent });
  // Files need `canPickManaged`, which `chat` denies, so this returns before a picker opens.
  await picker.pick('file');
  expect(picker.getState().selection).toBeNull();
  await picker.pick('image');
  // Would replace the selection if the second pick got through.
  setPicker(async () => [{ uri: 'file:///picked/other.jpg' }]);
  await picker.pick('image');
  expect(picker.getState().selection).toMatchObject({ uri: PHOTO.uri, size: 5000 });
  await picker.confirm();
  expect(onSend).toHaveBeenCalledWith(expect.objectContaining({ kind: 'image', size: 1000 }));
  expect(onSent).toHaveBeenCalledTimes(1);
  expect(picker.getState()).toMatchObject({ busy: false, error: null, selection: null });
});

test('an original that is too large stays selected: made smaller, it can go', async () => {
  offer(12 * MIB);
  const picker = open();
  // The check made on picking lets 12 MiB pass; the error comes from the extra check of originals,
  // which leaves the selection alone.
  await picker.pick('image', true);
  const tooLarge = t('social.mediaImageSizeExceeded');
  expect(picker.getState()).toMatchObject({ error: tooLarge, selection: { original: true } });
  await picker.confirm();
  // Confirming clears the error when it begins, so finding it here means that the original was
  // refused once more.
  expect([picker.getState().error, onSend.mock.calls]).toEqual([tooLarge, []]);
  picker.setOriginal(false);
  expect(picker.getState().error).toBeNull();
  await picker.confirm();
  expect(onSend).toHaveBeenCalledTimes(1);
});

test('the limit of the place is told when a file exceeds it', async () => {
  offer(30 * MIB);
  const picker = open({ canPickManaged: true, maxUploadBytes: 25 * MIB });
  await picker.pick('file');
  await picker.confirm();
  // The last call counts, because each step first reports null. The size in the text is the limit
  // divided by `MIB`: 25.
  expect(onError).toHaveBeenLastCalledWith(t('social.mediaUploadSizeExceeded', { size: '25 MiB' }));
});

test('a picker that returns to another chat brings it nothing, and no second one opens before', async () => {
  let choose = () => {};
  let opened = 0;
  setPicker(() => {
    opened += 1;
    // Stays pending until the test calls `choose`, which leaves time to change the chat while the
    // picker is open.
    return new Promise((resolve) => {
      choose = () => resolve([PHOTO]);
    });
  });
  const picker = open();
  const picking = picker.pick('image');
  picker.follow({ ...chat, scope: 'other' });
  // The change of scope has already ended the first step, so the picker is no longer busy. What
  // stops this pick is that the system's picker is still open.
  await picker.pick('image');
  choose();
  await picking;
  expect([opened, picker.getState()]).toMatchObject([1, { busy: false, selection: null }]);
});

test('a choice outlasts the app being put aside for it, and locked on its return', async () => {
  const picker = open();
  setPicker(async () => {
    // `confirming` is false while picking, so losing `enabled` doesn't reset the picker and the
    // photo still arrives.
    picker.follow({ ...chat, enabled: false });
    return [PHOTO];
  });
  await picker.pick('image');
  // Does nothing while disabled, but the selection must survive it.
  await picker.confirm();
  expect(onSend).not.toHaveBeenCalled();
  picker.follow(chat);
  await picker.confirm();
  expect(onSend).toHaveBeenCalledTimes(1);
});

test('a chat that changes while a picture is made smaller sends nothing and says nothing', async () => {
  const picker = open();
  await picker.pick('image');
  // Not awaited: the step has begun and is waiting for the picture when the chat changes.
  const confirming = picker.confirm();
  picker.follow({ ...chat, scope: 'other' });
  // Both steps have reported null on beginning. Those calls are wiped so that only what comes
  // after the change is counted.
  onError.mockReset();
  await confirming;
  expect([onSend.mock.calls, onError.mock.calls, picker.getState().busy]).toEqual([[], [], false]);
});
