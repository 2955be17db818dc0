/*
 * Checks how comments become rows, names and the text of an empty list: when a time shows, how
 * many rows are left over video, what stands in for a name, and which state of the room goes
 * first.
 */
import type { LiveComment } from '@/im/transport/liveChatrooms';
import { emptyCommentsText, liveCommentName, liveCommentRows } from './liveCommentRows';

const comment = (id: number, sentAt: number): LiveComment => ({
  id: String(id),
  text: 'Hello',
  senderUserId: 'user-123456',
  robot: false,
  sentAt,
});

test('a time stands above the first comment, and after more than five silent minutes', () => {
  // The first gap is exactly 300 000 ms and shows no time; the second is 300 001 ms, one more than
  // the limit.
  const comments = [comment(1, 0), comment(2, 300_000), comment(3, 600_001)];
  const rows = liveCommentRows(comments, 'audio');
  expect(rows.map(({ showsTime }) => showsTime)).toEqual([true, false, true]);
});

test('over pictures only the newest forty show', () => {
  // The ids run from 0 to 40, so keeping forty drops id 0 and the list begins with 1.
  const comments = Array.from({ length: 41 }, (_, index) => comment(index, index));
  expect(liveCommentRows(comments, 'video')[0]?.comment.id).toBe('1');
  expect(liveCommentRows(comments, 'audio')).toHaveLength(41);
});

test('names fall back to the id; the robot’s comes from the texts', () => {
  expect(liveCommentName(comment(1, 0), new Map())).toBe('user-123');
  expect(liveCommentName({ ...comment(1, 0), robot: true }, new Map())).toBeUndefined();
});

// In the first row the stream is paused as well, yet joining wins.
test.each([
  ['joining', true, 'social.liveConnectingShort'],
  ['waiting', true, 'social.livePaused'],
  ['waiting', false, 'social.liveRoomReady'],
  ['live', false, 'social.liveChatWelcome'],
])('an empty list in a room that is %s (paused: %s) says %s', (status, isPaused, text) => {
  expect(emptyCommentsText(status, isPaused)).toBe(text);
});
