/*
 * Runs the notice functions against a fake backend and a fake tray. Each test starts with a
 * session for account 70 and then looks at three places: what the functions return, what stays in
 * the tray and which paths the server was asked for. Receipts of read notices link the steps,
 * since a read is stored first and sent by a later flush.
 */
import { startApp } from '@/api/wallet-core/testing/startApp';

const UPDATE = 'aaaaaaaa-0000-4000-8000-000000000001';
const notice = {
  type: 'zant.ota.update',
  messageCode: 'ota-1',
  updateId: UPDATE,
  runtimeVersion: '2.6.0',
  audience: 'external',
  publishedAt: '2026-02-01T00:00:00Z',
  accountId: 70,
};

let app: ReturnType<typeof startApp>;
let notices: typeof import('./otaNotice');
let tray: typeof import('@/platform/notifications/notifications.node');

beforeEach(async () => {
  app = startApp();
  // The typeof import declarations above load nothing; the modules are first loaded here, after
  // startApp.
  notices = require('./otaNotice');
  tray = require('@/platform/notifications/notifications.node');
  await app.ensureSession();
  // Drops the paths that opening the session has left, so the tests see just their own requests.
  app.backend.takePaths();
});

// The first row changes nothing and is shown; each other row spoils one field, so that field alone
// explains the silence.
test.each([
  [{}, true],
  [{ accountId: 71 }, false],
  [{ audience: 'internal' }, false],
  [{ runtimeVersion: '2.0.0' }, false],
  [{ publishedAt: '2025-12-31T00:00:00Z' }, false],
  [{ updateId: '00000000-0000-4000-8000-000000000001' }, false],
])('of a push with %j the user hears: %s', async (changes, isShown) => {
  expect(await notices.shouldPresentOtaNotice({ ...notice, ...changes })).toBe(isShown);
});

test('reading a notice here clears it from the tray and reaches the server once', async () => {
  const show = (id: string, data: Record<string, unknown>) =>
    tray.notifications.show({ id, data, title: '', body: '', channelId: '', sound: false });
  await show('update', notice);
  // The same update under another message code: receipts are found by account and code, so this
  // one stays unread and in the tray.
  await show('other update', { ...notice, messageCode: 'ota-2' });
  await show('chat', { type: 'chat' });
  await notices.readOtaNotice('ota-1', UPDATE);
  expect([...tray.shownNotifications.keys()]).toEqual(['other update', 'chat']);
  expect(await notices.shouldPresentOtaNotice(notice)).toBe(false);

  await notices.flushOtaNoticeReads();
  // The first flush marked the receipt as synced, so this one finds nothing waiting.
  await notices.flushOtaNoticeReads();
  expect(app.backend.takePaths()).toEqual(['/messages/ota-1/read']);
});

test('reads wait while the server is away, and stay with their account', async () => {
  await notices.readOtaNotice('ota-1', UPDATE);
  await notices.readOtaNotice('ota-2', UPDATE);
  // The session ends while the first read is being answered. The flush compares the session owner
  // before each read and must stop ahead of ota-2.
  app.backend.on('/wallet-app/v1/messages/ota-1/read', async () => {
    await app.clearSession();
    return Response.json({ success: true });
  });
  await notices.flushOtaNoticeReads().catch(() => {});
  expect(app.backend.takePaths()).not.toContain('/messages/ota-2/read');
});

test('the message list agrees with what runs and what was read here', async () => {
  const message = (code: string, read: boolean, changes: object | null = {}) => ({
    code,
    read,
    title: '',
    content: '',
    otaUpdate: changes && { ...notice, ...changes },
  });
  await notices.readOtaNotice('ota-1', UPDATE);
  const list = await notices.reconcileOtaMessages({
    items: [
      message('news', false, null),
      message('ota-1', false),
      message('ota-2', true),
      message('ota-3', false, { audience: 'internal' }),
      message('ota-4', false, { updateId: 'malformed' }),
      message('ota-5', false),
    ],
    unreadCount: 5,
  });
  expect(list.items.map(({ code, read }) => `${code} ${read}`)).toEqual([
    'news false',
    'ota-1 true',
    'ota-2 true',
    'ota-5 false',
  ]);
  // From 5, ota-1 takes one off because it was read here, and ota-3 and ota-4 one each because
  // they are dropped: 2 are left, news and ota-5.
  expect(list.unreadCount).toBe(2);
  await notices.flushOtaNoticeReads();
  // ota-2 came as read from the server, so its new receipt is already confirmed and isn't sent.
  expect(app.backend.takePaths()).toEqual(['/messages/ota-1/read']);
});
