import '@/tools/standin/startStandinForApp';
import {
  getImGovernanceDeviceAuthorization,
  verifyImGovernanceDeviceAuthorization,
} from '@/im/requests/groups/deviceAuthorization';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { connectWallet } from '@/tools/standin/messaging/testing/connectWallet';
import {
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import type { PinLockoutStatus } from '@/wallet/vault/pinLockout';
import { unlockWithPin } from '@/wallet/vault/unlockWallet';
import { bindBiometrics } from '@/wallet/vault/walletProtection';
import { createIdentityAuthorization, type IdentityAuthorization } from './identityAuthorization';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
let authorization: IdentityAuthorization;
let detach: () => void;
let hint: PinLockoutStatus | null;
const requireCurrent = jest.fn();

/** The user is who the second wallet stands for; the first one is selected. */
beforeEach(async () => {
  resetDeviceOwner();
  requireCurrent.mockReset();
  world = await startIdentityWorld();
  const socialUid = await connectWallet(world.second);
  const showPinStatus = (status: PinLockoutStatus | null) => {
    hint = status;
  };
  authorization = createIdentityAuthorization({ socialUid, requireCurrent, showPinStatus });
  detach = authorization.attach();
});
afterEach(() => world.standin.close());

const isAsking = () => authorization.state.getState().isOpen;

/** Enrols the phone: the service takes only a signature of the user's own wallet. */
async function enrol() {
  const result = authorization.authenticate(verifyImGovernanceDeviceAuthorization);
  // Marks the promise as handled, since some tests let it reject before they await it.
  result.catch(() => undefined);
  await until(isAsking);
  // Wrapped in an object because an async function that returned the promise itself would wait for
  // it, and the tests could not submit a PIN in between.
  return { result };
}

test('after wrong PINs the right one signs, with the wallet that is the user’s', async () => {
  const { result } = await enrol();
  // The first question is still open, so a second operation is refused, and the first goes on
  // undisturbed.
  await expect(authorization.authenticate(async () => 1)).rejects.toThrow('GOV_AUTH_BUSY');
  for (const remainingAttempts of [4, 3]) {
    await authorization.submit('000000');
    expect(hint).toEqual({ kind: 'allowed', remainingAttempts });
  }
  await authorization.submit(PIN);
  expect(await result).toMatchObject({ state: 'trusted' });
  expect(isAsking()).toBe(false);
});

test('too many wrong PINs lock the wallet, also for the next question, until the time is over', async () => {
  const first = await enrol();
  for (let attempt = 0; attempt < 5; attempt += 1) await authorization.submit('000000');
  expect(hint).toMatchObject({ kind: 'locked' });
  authorization.close();
  await expect(first.result).rejects.toThrow('NATIVE_IM_AUTH_CANCELLED');
  // Cleared so that the next status can only come from opening the second question, before any PIN
  // is tried.
  hint = null;
  const second = await enrol();
  expect(hint).toMatchObject({ kind: 'locked' });
  // Even the right PIN doesn't open a locked wallet; the question stays open and succeeds once the
  // clock has moved on.
  await authorization.submit(PIN);
  expect(isAsking()).toBe(true);
  advanceClock(60_000);
  await authorization.submit(PIN);
  expect(await second.result).toMatchObject({ state: 'trusted' });
});

test('nothing is signed for a page or user that went away while the PIN was checked', async () => {
  const { result } = await enrol();
  const attempt = authorization.submit(PIN);
  // Submit has started but not finished here. Detaching ends the question at once, and the check
  // on the service afterwards shows that the signature didn't get through.
  detach();
  await attempt;
  await expect(result).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
  expect(await getImGovernanceDeviceAuthorization({ requireCurrent })).toMatchObject({
    state: 'verification_required',
  });
});

test('who refuses the fingerprint is asked for the PIN; a broken connection ends the question', async () => {
  const { wallet } = world.second;
  await bindBiometrics(wallet.id, await unlockWithPin(wallet.id, PIN));
  setDeviceOwner({ answer: 'cancelled' });
  const { result } = await enrol();
  // Added once the dialog is open, so it strikes the PIN try and not the biometric one before it.
  // A failure that isn't a wrong PIN rejects the whole operation.
  world.standin.faults.add({ path: '*/device/challenge', status: 0 });
  await authorization.submit(PIN);
  await expect(result).rejects.toThrow();
  expect(isAsking()).toBe(false);
});
