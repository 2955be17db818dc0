/*
 * Starts from one valid call summary and changes a field at a time to see what is still taken and
 * what makes the result null. `parse` lays the change over the body and passes it as ready fields;
 * one case sends the same body as JSON text instead.
 */
import { ImConversationType } from '../imEnums';
import { parseNativeImCallSummary } from './callSummary';

/**
 * With its offset, endedAt is 10:01 UTC, 60 seconds after connectedAt, which matches
 * durationSeconds.
 */
const BODY = {
  version: 1,
  summaryId: 'call-summary:r1',
  reservationId: 'r1',
  callerUserId: 'me',
  calleeUserId: 'you',
  mediaType: 'video',
  outcome: 'completed',
  connectedAt: '2026-03-02T10:00:00Z',
  endedAt: '2026-03-02T11:01:00+01:00',
  durationSeconds: 60,
};
const MESSAGE = {
  conversationType: ImConversationType.PRIVATE,
  messageIdentifier: 'ZANT:CallSummary',
  senderUserId: 'you',
};
const parse = (change: object) =>
  parseNativeImCallSummary({ ...MESSAGE, fields: { ...BODY, ...change } });

test('reads how a call ended, from data or text', () => {
  const { version: _version, ...summary } = BODY;
  const connectedAt = Date.parse(BODY.connectedAt);
  expect(parse({})).toEqual({ ...summary, connectedAt, endedAt: connectedAt + 60_000 });
  expect(parseNativeImCallSummary({ ...MESSAGE, rawData: JSON.stringify(BODY) })).toEqual(
    parse({}),
  );
});

// An unreadable connectedAt doesn't refuse the call, and a missing duration counts as 0. The value
// 86,400 is the highest allowed.
test.each([
  [{ durationSeconds: '60', connectedAt: 'soon' }, 60],
  [{ durationSeconds: 86_400 }, 86_400],
  [{ durationSeconds: undefined }, 0],
])('takes %j', (change, durationSeconds) => {
  expect(parse(change)).toMatchObject({ durationSeconds });
});

// The end at 09:59:59.999 is one millisecond before the connection. `true` must not pass as the
// number 1.
test.each([
  { version: 2 },
  { reservationId: 'r2' },
  { callerUserId: 'you' },
  { calleeUserId: ' ' },
  { outcome: 'toString' },
  { endedAt: 'soon' },
  { endedAt: '2026-03-02T09:59:59.999Z' },
  { durationSeconds: 86_401 },
  { durationSeconds: 1.5 },
  { durationSeconds: true },
])('refuses %j', (change) => {
  expect(parse(change)).toBeNull();
});

test('a stranger, or a group, tells of no call', () => {
  const message = { ...MESSAGE, fields: BODY };
  expect(parseNativeImCallSummary({ ...message, senderUserId: 'third' })).toBeNull();
  const conversationType = ImConversationType.GROUP;
  expect(parseNativeImCallSummary({ ...message, conversationType })).toBeNull();
});
