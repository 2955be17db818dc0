/*
 * Drives the confirmation store without any UI and checks that a key only ever answers the request
 * it was opened for. The key and the security settings are mocked, and time is faked, so a test
 * can let something happen between a typed PIN and the opened key. The usual path is
 * requestConfirmation, confirm, which opens the PIN dialog, then submitCredential; the tests cut
 * into it with a rejection, a closed dialog or a changed selection.
 */
import { Network } from '@/config/network';
import { accountRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { unlockAccountKey } from '@/wallet/signing/unlockAccountKey';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import type { ConfirmationRequest } from './confirmationRequest';
import type { ConfirmationInput } from './confirmationState';
import { createDappConfirmation } from './dappConfirmation';

jest.mock('@/wallet/signing/unlockAccountKey');
jest.mock('@/wallet/vault/walletSecurity');

const KEY = '0xkey';
const REFUSED = { success: false };

/**
 * The screen that the requests of ask belong to: same site, address and network. Tests spread it
 * and change one thing to make a request stale.
 */
const screen: ConfirmationInput = {
  aiTradingBetaEnabled: false,
  currentUrl: 'https://dapp.example/page',
  currentAddress: '0xa',
  trustedOrigin: false,
  selectedAccount: accountRow('w', 'a'),
  selectedNetwork: Network.ETHEREUM,
  activityToken: 'token',
};

const ask = (text: string, change: Partial<ConfirmationRequest> = {}): ConfirmationRequest => ({
  method: 'personal_sign',
  params: [text, '0xa'],
  network: Network.ETHEREUM,
  origin: 'https://dapp.example',
  ...change,
});

/** The key opens when the test says so, and then as carefully as the real one. */
function holdUnlock() {
  // The promise runs its callback at once, so by the time this function returns, open already
  // holds the real resolver.
  let open = () => {};
  const opened = new Promise<void>((resolve) => {
    open = resolve;
  });
  // The check comes after the wait, so it judges the state at the moment the key opens. If the
  // request has ended by then, it throws and no key is returned.
  jest.mocked(unlockAccountKey).mockImplementation(async ({ requireCurrent }) => {
    await opened;
    requireCurrent();
    return KEY;
  });
  return open;
}

/**
 * Moves the fake clock and lets promise callbacks run in between; with zero it does little more
 * than that, which is enough for a first request to appear.
 */
const passTime = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(getWalletSecurityInfo).mockResolvedValue({
    isV2: true,
    hasBiometrics: false,
    hasPin: true,
  });
  // The reset drops the held or failing unlock that an earlier test may have left; afterwards the
  // key opens at once.
  jest.mocked(unlockAccountKey).mockReset().mockResolvedValue(KEY);
});

afterEach(() => jest.useRealTimers());

/**
 * Works only while the mocked settings offer a PIN and no biometrics, as beforeEach sets them;
 * otherwise confirm would not lead straight to the PIN dialog.
 */
async function openPinDialog(confirmation: ReturnType<typeof createDappConfirmation>) {
  await passTime();
  await confirmation.confirm();
  expect(confirmation.state.getState().credentialKind).toBe('pin');
}

test('requests are shown one after the other, and a late tap does not reach the next', async () => {
  const confirmation = createDappConfirmation(screen);
  const first = confirmation.requestConfirmation(ask('A'));
  // Filed while A is unanswered, so it has to wait in line.
  const second = confirmation.requestConfirmation(ask('B'));
  await openPinDialog(confirmation);
  await confirmation.submitCredential('1');
  expect(await first).toMatchObject({ success: true, privateKey: KEY, params: ['A', '0xa'] });
  // After an answer the store stays empty for a while: 300 ms later nothing is shown yet, and
  // after 600 ms B is there. The confirm in between stands for a second tap meant for A, and must
  // not carry over to B.
  await passTime(300);
  expect(confirmation.state.getState().request).toBeNull();
  await confirmation.confirm();
  await passTime(300);
  expect(confirmation.state.getState().request?.params).toEqual(['B', '0xa']);
  confirmation.reject();
  expect(await second).toEqual(REFUSED);
});

test('a key that opens too late signs nothing, whatever is shown by then', async () => {
  const confirmation = createDappConfirmation(screen);
  const first = confirmation.requestConfirmation(ask('A'));
  await openPinDialog(confirmation);
  // Held only from here on, so the dialog opens normally and just the check of the PIN hangs.
  const open = holdUnlock();
  const checked = confirmation.submitCredential('1');
  confirmation.reject();
  expect(await first).toEqual(REFUSED);
  const second = jest.fn();
  void confirmation.requestConfirmation(ask('B')).then(second);
  // Long enough for B to take the place of A, so the key for A arrives while another request is on
  // the screen.
  await passTime(1000);
  open();
  await checked;
  await passTime(1000);
  // The late key may neither answer B nor leave it marked as unlocking.
  expect(second).not.toHaveBeenCalled();
  expect(confirmation.state.getState()).toMatchObject({ request: ask('B'), isUnlocking: false });
});

test('closing the PIN dialog ends the check, and the request can still be confirmed', async () => {
  const confirmation = createDappConfirmation(screen);
  const answer = confirmation.requestConfirmation(ask('A'));
  await openPinDialog(confirmation);
  const open = holdUnlock();
  const checked = confirmation.submitCredential('1');
  // Unlike a rejection this ends only the running check: request A stays, and its promise is still
  // open.
  confirmation.closeCredential();
  open();
  await checked;
  expect(confirmation.state.getState().request).toEqual(ask('A'));
  // The lock was released above and stays so, which lets the second PIN go through without another
  // call to open.
  await openPinDialog(confirmation);
  await confirmation.submitCredential('1');
  expect(await answer).toMatchObject({ success: true });
});

test.each<[string, Partial<ConfirmationInput>]>([
  ['another account', { selectedAccount: accountRow('w', 'b') }],
  ['another address', { currentAddress: '0xb' }],
  ['another network', { selectedNetwork: Network.BSC }],
  ['another site', { currentUrl: 'https://other.example' }],
  ['a sign-out', { activityToken: '' }],
])('%s refuses the shown request and those behind it', async (_name, change) => {
  const confirmation = createDappConfirmation(screen);
  const answers = ['A', 'B'].map((text) => confirmation.requestConfirmation(ask(text)));
  await passTime();
  // The counter-check: another page of the same site, and an address that differs only in case,
  // 0xA for 0xa, must not end the request.
  confirmation.update({
    ...screen,
    currentUrl: 'https://dapp.example/next',
    currentAddress: '0xA',
  });
  expect(confirmation.state.getState().request).not.toBeNull();
  confirmation.update({ ...screen, ...change });
  // Runs well past the pause between requests, so B is refused too and doesn't come up after A.
  await passTime(1000);
  expect(await Promise.all(answers)).toEqual([REFUSED, REFUSED]);
});

test('the selection counts before the screen has heard of its change', async () => {
  const confirmation = createDappConfirmation(screen);
  const answer = confirmation.requestConfirmation(ask('A'));
  await openPinDialog(confirmation);
  const open = holdUnlock();
  const checked = confirmation.submitCredential('1');
  // Changes the session directly and never calls update, so the store still holds the old input.
  // The refusal has to come from a look at the session itself when the key opens.
  getWalletSessionActions().setSelectedAccount('w', 'b', Network.BSC);
  open();
  await checked;
  expect(await answer).toEqual(REFUSED);
});

test('a page that is gone asks nobody', async () => {
  const confirmation = createDappConfirmation(screen);
  // The screen shows dapp.example, so a request from elsewhere is refused without ever being
  // shown.
  const late = ask('A', { origin: 'https://other.example' });
  expect(await confirmation.requestConfirmation(late)).toEqual(REFUSED);
});

test('a wrong PIN asks again; a refused fingerprint asks for the PIN, where there is one', async () => {
  const confirmation = createDappConfirmation(screen);
  void confirmation.requestConfirmation(ask('A'));
  await openPinDialog(confirmation);
  // Stays in force for the rest of the test, so the fingerprint rounds below fail as well.
  jest.mocked(unlockAccountKey).mockRejectedValue(new Error('WRONG_PIN'));
  await confirmation.submitCredential('2');
  expect(confirmation.state.getState()).toMatchObject({
    credentialKind: 'pin',
    isCredentialWrong: true,
    isUnlocking: false,
  });
  confirmation.closeCredential();
  // With biometrics on, confirm tries the fingerprint first, and the mock refuses it. The second
  // round starts with the PIN dialog of the first still open and must end with none, since there
  // is no PIN to ask for.
  for (const hasPin of [true, false]) {
    jest.mocked(getWalletSecurityInfo).mockResolvedValue({
      isV2: true,
      hasBiometrics: true,
      hasPin,
    });
    await confirmation.confirm();
    expect(confirmation.state.getState().credentialKind).toBe(hasPin ? 'pin' : null);
  }
});
