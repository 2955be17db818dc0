/*
 * Runs the client runtime with fake timers against a simulated backend and checks which requests
 * and events arrive there. Each test starts the runtime for an identity, moves the clock, changes
 * the permission, the store or the update between steps, and ends the runtime again. One second is
 * enough for the scheduler's 250 ms pause and the sync behind it; longer steps let the 60-second
 * timer fire.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { startApp } from '@/api/wallet-core/testing/startApp';

const BATCH = '/wallet-app/v1/client/events/batch';
const GRANTED = { status: 'granted', canAskAgain: true } as const;

let app: ReturnType<typeof startApp>;
let start: typeof import('./startClientRuntime').startClientRuntime;
let permission: typeof import('@/platform/notifications/notifications.node').notificationPermission;
let names: string[];

beforeEach(async () => {
  jest.useFakeTimers();
  app = startApp();
  // Required here and not imported above, so that the module is asked for only after startApp has
  // run.
  ({ startClientRuntime: start } = require('./startClientRuntime'));
  ({ notificationPermission: permission } = require('@/platform/notifications/notifications.node'));
  permission.set(GRANTED);
  names = [];
  app.backend.on(BATCH, ({ body }) => {
    const { events } = JSON.parse(body);
    names.push(...events.map(({ name }: { name: string }) => name));
    return success();
  });
  await app.ensureSession();
  // Drops the paths of the sign-in, so that a test sees only what the runtime itself asks for.
  app.backend.takePaths();
});

test('a sync with nothing to tell costs two requests; the launch is told once for all accounts', async () => {
  const stop = start('0xa1');
  await jest.advanceTimersByTimeAsync(1000);
  expect(names).toEqual(['app_opened']);
  app.backend.takePaths();
  // The clock goes from 1 s to 61 s: the timer fires at 60 s and its sync starts 250 ms later, so
  // one periodic sync falls into this step.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(app.backend.takePaths()).toEqual(['/client/profile', '/push-token']);

  stop();
  const stopNext = start('0xb2');
  await jest.advanceTimersByTimeAsync(1000);
  stopNext();
  // Ten minutes after the stop, the only requests are those of the second start's single sync, so
  // the timer must have been cleared.
  await jest.advanceTimersByTimeAsync(600_000);
  expect(app.backend.takePaths()).toEqual(['/client/profile', '/push-token']);
  expect(names).toEqual(['app_opened']);
});

test('without an account, or without the permission, the token is taken back', async () => {
  const methods: string[] = [];
  app.backend.on('/wallet-app/v1/push-token', ({ method }) => {
    methods.push(method);
    return success();
  });
  const stop = start('0xa1');
  await jest.advanceTimersByTimeAsync(1000);
  permission.set({ status: 'denied', canAskAgain: false });
  // Two periods pass without the permission, yet one DELETE has to do: the second sync finds no
  // registration left to revoke.
  await jest.advanceTimersByTimeAsync(120_000);
  expect(methods).toEqual(['PUT', 'DELETE']);
  permission.set(GRANTED);
  await jest.advanceTimersByTimeAsync(60_000);
  stop();
  const stopNobody = start('');
  await jest.advanceTimersByTimeAsync(1000);
  stopNobody();
  expect(methods).toEqual(['PUT', 'DELETE', 'PUT', 'DELETE']);
});

test('the token stays while the wallets are still being loaded', async () => {
  const { useAppStore } = require('@/wallet/store/appStore');
  const stop = start('0xa1');
  await jest.advanceTimersByTimeAsync(1000);
  stop();
  app.backend.takePaths();
  // An empty identity would revoke the token, but with this flag set the refresh returns right
  // after the profile update.
  useAppStore.setState({ isInitWallet: true });
  const stopLoading = start('');
  await jest.advanceTimersByTimeAsync(1000);
  stopLoading();
  expect(app.backend.takePaths()).toEqual(['/client/profile']);
});

test('an update is told once, also when the app ended before the server answered', async () => {
  const { setUpdates } = require('@/platform/updates/updates.node');
  const { updates } = require('@/platform/updates/updates');
  const ids: string[] = [];
  app.backend.on(BATCH, ({ body }) => {
    for (const { name, eventId, properties } of JSON.parse(body).events) {
      if (name === 'update_applied') ids.push(`${eventId} ${properties.update_type}`);
    }
    // The batch that first carries the update is refused, so that the queue has to send the same
    // event again.
    return ids.length === 1 ? refusal(500, 'Busy', 500) : success();
  });
  const stop = start('0xa1');
  await jest.advanceTimersByTimeAsync(1000);
  // The first sync merely stored what was running. Now the updateId differs while version and
  // build stay the same, which makes the update type "ota".
  setUpdates({ updateId: `${updates.updateId}2` });
  await jest.advanceTimersByTimeAsync(180_000);
  stop();
  expect(ids).toHaveLength(2);
  expect(new Set(ids).size).toBe(1);
  expect(ids[0]).toMatch(/ ota$/);
});
