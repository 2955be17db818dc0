/*
 * Checks how the outcome of a clipboard write is judged, by replacing the write or read of the
 * real clipboard object with one that fails or lies.
 */
import { clipboard } from '@/platform/clipboard/clipboard';
import { writeClipboardText } from './writeClipboardText';

// Without this, a replaced method would stay in place for the next case.
afterEach(() => jest.restoreAllMocks());

/**
 * Gives a function, so the rejected promise arises only when the clipboard is called.
 */
const refuse = (message: string) => () => Promise.reject(new Error(message));

test.each([
  ['a phone that takes it', {}, 'written'],
  ['one that refuses', { write: refuse('CLIPBOARD_NOT_WRITTEN') }, 'permission'],
  [
    'one that refuses with an exception',
    { write: refuse('java.lang.SecurityException') },
    'permission',
  ],
  ['one that only pretends to', { read: async () => 'what was there' }, 'permission'],
  ['one that lets nobody read', { read: refuse('Permission denied') }, 'permission'],
  ['one that fails to read', { read: refuse('Out of memory') }, 'written'],
])('on %s', async (_phone, behaviour, expected) => {
  // An empty behaviour replaces nothing, so that case runs on the clipboard as it is.
  for (const [name, act] of Object.entries(behaviour)) {
    jest.spyOn(clipboard, name as 'read').mockImplementation(act as () => Promise<string>);
  }
  expect(await writeClipboardText('P12345678')).toBe(expected);
});

test('another failure is no refusal', async () => {
  jest.spyOn(clipboard, 'write').mockImplementation(refuse('Out of memory'));
  await expect(writeClipboardText('P12345678')).rejects.toThrow('Out of memory');
});
