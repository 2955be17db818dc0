/*
 * Changes privacy settings against a simulated messaging service with injected failures. Each test
 * opens a new holder on one shared world, then checks the shown value, the error or the ids under
 * which changes were sent.
 */
import '@/tools/standin/startStandinForApp';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { createPrivatePrivacy } from './privatePrivacy';

const PRIVACY = '*/private/privacy';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
  await refreshImCapabilities();
});
afterAll(() => world.end());

async function open() {
  // Faults are cleared before `enter`, whose requests should not meet one left by an earlier test.
  world.faults.clear();
  const privacy = createPrivatePrivacy(() => true);
  await privacy.enter();
  // Leaves out what `enter` sent; `requestIds` reads the log when called, so it covers just the
  // updates.
  httpRequests.splice(0);
  const requestIds = () =>
    httpRequests
      .filter(({ init }) => init.method === 'PUT')
      .map(({ init }) => JSON.parse(String(init.body)).requestId);
  return { privacy, requestIds };
}

test('a change that failed is repeated under its id, and another one is a new one', async () => {
  const { privacy, requestIds } = await open();
  // Two failures cover both `readReceipts` attempts; the third change, to `onlineVisible`, gets
  // through.
  world.faults.add({ path: PRIVACY, method: 'PUT', status: 500, times: 2 });
  await privacy.update('readReceipts', false);
  expect(privacy.getState()).toMatchObject({
    value: { readReceipts: true },
    error: 'social.privateGovernanceUpdateFailed',
  });
  await privacy.update('readReceipts', false);
  await privacy.update('onlineVisible', false);
  expect(privacy.getState()).toMatchObject({
    value: { readReceipts: true, onlineVisible: false },
    error: null,
  });
  const [first, second, third] = requestIds();
  expect([second === first, third === first]).toEqual([true, false]);
});

test('a change whose answer was lost is no failure', async () => {
  const { privacy } = await open();
  world.faults.add({ path: PRIVACY, method: 'PUT', loseAnswer: true, times: 1 });
  await privacy.update('typingIndicators', false);
  expect(privacy.getState()).toMatchObject({ value: { typingIndicators: false }, error: null });
});
