import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { successReply } from '@/tools/standin/wallet-core/envelope';
import { createNativeImActivationFlow } from './activationFlow';
import { hasImActivationIntent } from './activationIntent';

const account = { accountId: 'a', address: '0x1' };
/**
 * The form setOwner builds from account: accountId, a colon, then the address.
 */
const OWNER = 'a:0x1';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(() => {
  world.faults.clear();
  answer({ activated: false, evaluationState: 'ready', eligible: false, thresholdUsd: '10' });
});

function answer(activation: Record<string, unknown>): void {
  world.faults.clear();
  world.faults.add({ path: '*/im/social/activation', ...successReply({ activation }) });
}

function open() {
  const connect = jest.fn();
  const announceRestored = jest.fn();
  const flow = createNativeImActivationFlow({ connect, announceRestored });
  flow.setOwner(account);
  const check = async () => (await flow.beforeBootstrap(() => true)).proceed;
  const step = () => flow.view.getState().current?.step;
  return { flow, connect, announceRestored, check, step };
}

test('the user asks once, hears what is missing, and is let in with enough', async () => {
  const { flow, connect, check, step } = open();
  expect([await check(), step()]).toEqual([false, 'intro']);
  flow.begin();
  // The second begin returns early because hasAsked is already true, hence one connect.
  flow.begin();
  expect(connect).toHaveBeenCalledTimes(1);
  expect([await check(), step()]).toEqual([true, 'checking']);
  // Ready, not eligible and no bypass counts as too little; it also resets hasAsked, so begin
  // works again below.
  flow.onFailure(flow.view.getState().current?.status ?? null);
  expect(step()).toBe('insufficient');

  flow.begin();
  answer({ activated: true });
  expect([await check(), step()]).toEqual([true, 'checking']);
  await flow.onActivated('ZP1');
  expect(flow.view.getState().current).toMatchObject({ step: 'success', uid: 'ZP1' });
  flow.finish();
  expect([step(), hasImActivationIntent(OWNER)]).toEqual([undefined, false]);
});

test('who had asked before the app ended hears of the success, once', async () => {
  // Leaves only the saved intent behind; the next flow starts with hasAsked false and so takes the
  // restore path.
  open().flow.begin();
  const { flow, announceRestored } = open();
  await flow.onActivated('ZP1');
  expect(announceRestored).not.toHaveBeenCalled();
  answer({ activated: true });
  await flow.onActivated('ZP1');
  await flow.onActivated('ZP1');
  expect(announceRestored.mock.calls).toEqual([['ZP1']]);
  expect(hasImActivationIntent(OWNER)).toBe(false);
});

test('a cancel holds, whatever is still on its way', async () => {
  const { flow, check, step } = open();
  flow.begin();
  // Not awaited, so that the cancel lands while the status is still loading and makes its answer
  // stale.
  const checking = check();
  flow.cancel();
  expect([await checking, step(), hasImActivationIntent(OWNER)]).toEqual([false, undefined, false]);
});

test.each([
  ['the threshold is nothing', { evaluationState: 'ready', eligible: true, thresholdUsd: '0.00' }],
  ['the service lets in whoever is activated', { activated: true }],
])('nobody is asked where %s', async (_name, activation) => {
  answer(activation);
  const { check, step } = open();
  expect([await check(), step()]).toEqual([true, undefined]);
});

test('nobody is kept out because the service fails to tell', async () => {
  // Takes away the good reply from beforeEach; without a status the flow lets the session start.
  world.faults.clear();
  world.faults.add({ path: '*/im/social/*', status: 500 });
  expect(await open().check()).toBe(true);
});
