/*
 * Checks the messages shown while sending: their distinct ids, their state and the text that
 * stands for an attachment.
 */
import { createOptimisticAttachmentMessage, createOptimisticMessage } from './optimisticMessages';

const DRAFT = { kind: 'group', targetId: 'g1', senderUserId: 'me' } as const;

test('messages sent at once are told apart', () => {
  const messages = Array.from({ length: 20 }, () =>
    createOptimisticMessage({ ...DRAFT, text: 'Hi' }),
  );
  expect(new Set(messages.map((message) => message.id)).size).toBe(20);
  expect(messages[0]).toMatchObject({ text: 'Hi', outgoing: true, delivery: 'sending' });
});

// A voice length is shown in whole seconds from 1 to 60, so 0.4 gives 1 and 61 gives 60; a file
// without a name shows its label alone.
test.each([
  ['voice', 0.4, undefined, '[语音] 1″'],
  ['voice', 61, undefined, '[语音] 60″'],
  ['video', 3, 'a.mp4', '[视频] a.mp4'],
  ['file', undefined, undefined, '[文件]'],
] as const)('a %s of %s s called %s shows %s', (kind, duration, name, text) => {
  const attachment = { kind, duration, name, uri: 'file:///a' };
  const message = createOptimisticAttachmentMessage({ ...DRAFT, attachment });
  expect(message).toMatchObject({ text, mediaUri: 'file:///a', pendingAttachment: attachment });
  expect(message.clientMessageId).toMatch(/^media-\d+-[0-9a-z]+$/);
});
