import '@/tools/standin/startStandinForApp';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { advanceClock } from '@/platform/clock/clock.node';
import { EMAIL_CODE } from '@/tools/standin/emailCode';
import { startIdentityWorld, until } from '@/tools/standin/messaging/testing/startIdentityWorld';
import { describeEmailRecovery } from './describeEmailRecovery';
import { createNativeImEmailIdentity, type NativeImEmailIdentity } from './emailIdentity';

const EMAIL = 'neo@example.com';
const EMAIL_PATH = '/wallet-app/v1/im/identity/email';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
let page: NativeImEmailIdentity;
let leave: () => void;
let recovered: string[];

beforeEach(async () => {
  world = await startIdentityWorld();
  recovered = [];
  page = createNativeImEmailIdentity(async (_, socialUid) => void recovered.push(socialUid));
  leave = page.activate();
  // Until the first load has brought a status, canSend is false and send() would return without
  // doing anything.
  await until(() => page.state.getState().status);
});
afterEach(async () => {
  leave();
  await world.standin.close();
});

const read = () => ({ ...page.state.getState(), ...describeEmailRecovery(page.state.getState()) });

function bindEmail(): string {
  const { people, recovery } = world.standin.messaging;
  const lost = people.add('Neo');
  recovery.bind(EMAIL, lost);
  return lost.socialUid;
}

test('a code from the mail brings the identity back, after a wrong one', async () => {
  const socialUid = bindEmail();
  page.setEmail('neo@');
  await page.send();
  expect(read().feedback).toEqual({ key: 'social.emailInvalid', success: false });
  page.setEmail(' Neo@Example.com');
  // The refused address set no nextSendAt, so this second send goes out without a wait. The
  // address is written back in its normalized form.
  await page.send();
  expect(read()).toMatchObject({ email: EMAIL, cooldown: 60, canSend: false, canVerify: false });
  // Dropping the x leaves 0000007, and the cut to six digits leaves 000000: well formed, but not
  // the code that was sent.
  page.setCode('00x00007');
  expect(read()).toMatchObject({ code: '000000', canVerify: true });
  await page.verify();
  expect(read().feedback?.key).toBe('social.emailCodeInvalid');
  page.setCode(EMAIL_CODE);
  await page.verify();
  expect(read()).toMatchObject({ success: { socialUid }, feedback: { success: true } });
  expect(recovered).toEqual([socialUid]);
});

test('another address needs another code, but not before its time', async () => {
  bindEmail();
  page.setEmail(EMAIL);
  await page.send();
  // The new address drops the challenge but keeps nextSendAt, so the wait for the first address
  // still counts.
  page.setEmail('trinity@example.com');
  expect(read()).toMatchObject({ challenge: null, canSend: false });
  advanceClock(61_000);
  // The page sees the new time only once its timer has copied the clock into the state, hence the
  // wait.
  await until(() => read().canSend);
});

test('whoever leaves the page while a code is checked recovers nothing by it', async () => {
  bindEmail();
  page.setEmail(EMAIL);
  await page.send();
  page.setCode(EMAIL_CODE);
  // The delay keeps the check under way long enough for the app to go to the background before the
  // answer arrives.
  world.standin.faults.add({ path: `${EMAIL_PATH}/verify`, delay: 50 });
  const check = page.verify();
  await until(() => world.standin.requests.some(({ path }) => path.endsWith('/verify')));
  setAppStatus('background');
  await check;
  expect([recovered, read().feedback?.key]).toEqual([[], undefined]);

  // The service has done its part: the page offers to go on with that.
  setAppStatus('active');
  await until(() => read().status?.connected);
  expect(read().canSend).toBe(false);
  expect(await page.continueConnected()).toBe(true);
  expect(recovered).toHaveLength(1);
});
