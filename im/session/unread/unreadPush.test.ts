/*
 * Checks which push data is read as an unread event and in what form, by laying changed fields
 * over one valid push.
 */
import { parseBackgroundUnreadSyncPayload } from './unreadPush';

const PUSH = {
  type: 'zant.unread.sync',
  version: 1,
  accountId: '42',
  eventId: 'e1',
  source: 'im.private',
};
const ADDRESS = `0x${'aB'.repeat(20)}`;
const EVENT = { accountId: '42', eventId: 'e1', source: 'im.private', scope: 'account' };

// Null stands for a refused push. A null scope means the account, yet a null recipient refuses the
// whole push; 20 digits are one too many for an account id.
test.each<[object, object | null]>([
  [{}, EVENT],
  [{ accountId: 42, eventId: ' e1 ', scope: null }, EVENT],
  [{ scope: `wallet: ${ADDRESS}` }, { ...EVENT, scope: `wallet:${ADDRESS.toLowerCase()}` }],
  [{ recipientUserId: 'u1' }, { ...EVENT, recipientUserId: 'u1' }],
  [{ recipientUserId: null }, null],
  [{ recipientUserId: '../u1' }, null],
  [{ scope: 'wallet:TXYZ' }, null],
  [{ accountId: '042' }, null],
  [{ accountId: '1'.repeat(20) }, null],
  [{ eventId: '' }, null],
  [{ source: 'im.call' }, null],
  [{ version: '1' }, null],
  [{ type: 'other' }, null],
])('a push with %j is the event %j', (fields, event) => {
  expect(parseBackgroundUnreadSyncPayload({ ...PUSH, ...fields })).toEqual(event);
});
