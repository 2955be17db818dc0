/*
 * Covers a business notice from raw message to inbox: parsing, claiming, the local alert and the
 * kept list. The notices start from one valid set of fields, and a test overrides just what it is
 * about. Permission, app status and shown alerts come from the platform's node versions, which the
 * tests set and read directly.
 */
import { ImConversationType } from '@/im/model/imEnums';
import { setAppStatus } from '@/platform/app-state/appState.node';
import {
  notificationPermission,
  shownNotifications,
} from '@/platform/notifications/notifications.node';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import {
  createNativeImBusinessInbox,
  saveNativeImBusinessNotificationInboxItem,
} from './businessInbox';
import {
  claimNativeImBusinessNotification,
  parseNativeImBusinessNotification,
  scheduleNativeImBusinessNotification,
} from './businessNotifications';

const FIELDS = { version: 1, messageId: 'n1', title: 'Mei', body: 'Hello', type: 'im.follow' };

/**
 * An override of undefined removes the field, as JSON.stringify leaves it out; the
 * notificationType case relies on this.
 */
function parse(fields: object) {
  return parseNativeImBusinessNotification({
    conversationType: ImConversationType.SYSTEM,
    objectName: 'ZANT:BizNtf',
    rawData: JSON.stringify({ ...FIELDS, ...fields }),
  });
}

// Undefined on the right means that the whole notice is refused: a title of 64 characters passes,
// one of 65 doesn't. A bad optional field such as 'r 1' is merely dropped.
test.each([
  [{}, { type: 'im.follow' }],
  [{ title: 'T'.repeat(64) }, { type: 'im.follow' }],
  [{ title: 'T'.repeat(65) }, undefined],
  [{ version: '1' }, undefined],
  [{ messageId: '../n1' }, undefined],
  [{ type: 'im.group', groupId: 'g1' }, undefined],
  [{ type: 'im.private' }, undefined],
  [
    { type: undefined, notificationType: 'im_private', targetId: 'you' },
    { type: 'im.private', userId: 'you' },
  ],
  [
    { type: 'live.public', roomId: 'r1' },
    { type: 'im.live.public', roomId: 'r1' },
  ],
  [{ callMediaType: 'Audio', reservationId: 'r 1' }, { type: 'im.follow' }],
])('a notice with %j has the data %j', (fields, data) => {
  expect(parse(fields)?.data).toEqual(data && { ...data, messageId: 'n1' });
});

test('a notice is claimed once by each user, for the latest two hundred', () => {
  const claim = (id: string, owner = 'me') => claimNativeImBusinessNotification(owner, id);
  expect([claim('n0'), claim('n0'), claim('n0', 'you'), claim('no id')]).toEqual([
    true,
    false,
    true,
    false,
  ]);
  // With n0 that makes 201 ids, one above the limit: n0 falls out and can be claimed again, while
  // n2 is still held.
  for (let id = 1; id <= 200; id++) claim(`n${id}`);
  expect([claim('n2'), claim('n0')]).toEqual([false, true]);
  // A malformed message id gives false, but a malformed owner throws.
  expect(() => claim('n1', 'no owner')).toThrow('Invalid business notification owner');
});

test('only who has the app in front is told, and not of everything', async () => {
  notificationPermission.set({ status: 'granted' });
  const schedule = async (fields: object) => {
    const notice = parse(fields);
    // Gives undefined for a refused notice, so the false expected below also proves that parsing
    // succeeded.
    return notice && scheduleNativeImBusinessNotification(notice);
  };
  expect(await schedule({})).toBe(true);
  expect(shownNotifications.get('n1')?.data).toMatchObject({ zantLocalBusinessAlert: true });
  expect(await schedule({ type: 'im.group.requests' })).toBe(false);
  expect(await schedule({ reservationId: 'r1' })).toBe(false);
  setAppStatus('background');
  expect(await schedule({})).toBe(false);
});

test('the inbox keeps what was read, and is another one for each owner', async () => {
  const writer = createNativeImWriter(createNativeImStore(firstNativeImState()));
  const inbox = createNativeImBusinessInbox(writer);
  const save = (messageId: string) => {
    const notice = parse({ messageId, type: 'im.social.mention' });
    if (notice) saveNativeImBusinessNotificationInboxItem('wallet-core:1:2', notice);
    inbox.refresh();
  };
  const unread = () => writer.getState().businessNotificationUnreadCount;
  // No owner is open yet, so there is nothing to mark.
  expect(await inbox.markAllBusinessNotificationsRead()).toBe(false);
  inbox.open('wallet-core:1:2');
  save('n1');
  save('n2');
  expect(await inbox.markBusinessNotificationRead('n1')).toBe(true);
  // Comes again after it was read: it must stay read, which leaves only n2 unread.
  save('n1');
  expect(unread()).toBe(1);
  inbox.open('wallet-core:1:3');
  expect([unread(), writer.getState().businessNotificationItems]).toEqual([0, []]);
  // Opening reads the first owner's list from storage again; marking all then leaves both notices
  // in place with none unread.
  inbox.open('wallet-core:1:2');
  await inbox.markAllBusinessNotificationsRead();
  expect([unread(), writer.getState().businessNotificationItems.length]).toEqual([0, 2]);
});
