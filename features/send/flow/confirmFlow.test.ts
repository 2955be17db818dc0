/*
 * Drives a transfer's confirm flow from the form to the broadcast without any screen, and checks
 * what is paid, shown and reset. Each test opens a flow with its own ports: authorization is a
 * mock, submission writes the amount to a shared list, and leaving is merely counted. Promises
 * that a test resolves by hand hold the flow in the middle of unlocking or sending, so that edits,
 * cancels and repeated presses can arrive there. The list, the draft and the toasts outlive a flow
 * and are therefore reset around every test.
 */
import { Network } from '@/config/network';
import { analyzeTransferSecurity } from '@/payments/safety/analyzeTransferSecurity';
import { setChainSafetyEnabled } from '@/payments/safety/chainSafety';
import { sendSecurityFeedback } from '@/payments/safety/sendSecurityFeedback';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import type { TokenRow } from '@/wallet/db/schema';
import { isPiAccountActivated } from '@/wallet/pi/balance';
import { accountRow } from '@/wallet/session/testing/rows';
import {
  clearTokenSendTransferDraft,
  setTokenSendAmount,
  useTransferTokenStore,
} from '../transferDraft';
import type { BiometricAuthorization } from './authorizeByBiometrics';
import { type ConfirmFlowPorts, createConfirmFlow } from './confirmFlow';
import type { ConfirmFlowInput } from './confirmFlowState';

jest.mock('@/wallet/pi/balance');
jest.mock('@/payments/safety/analyzeTransferSecurity');
jest.mock('@/payments/safety/sendSecurityFeedback');

const PIN = '123456';
/**
 * A transfer that passes every check of the form; a test overrides just the field it is about. The
 * retryFee mock is shared, which is why its calls are cleared before each test.
 */
const details: ConfirmFlowInput = {
  aiTradingBetaEnabled: false,
  fromAccount: accountRow('w', 'a'),
  network: Network.ETHEREUM,
  transferToken: { id: 't', is_native: 1, decimals: 18 } as TokenRow,
  toAddress: '0xb',
  sendAmount: '1',
  feeResult: { level: 'fast', cost: 5n, costStr: '' },
  estimatedGas: 1n,
  retryFee: jest.fn(),
  needsBackup: false,
  formValidation: { valid: true },
};

/** What really left, whatever the screens say. */
let paid: string[];

/**
 * The promise runs its callback at once, so open is already the real resolver when it is returned.
 */
function createGate() {
  let open = () => {};
  const opened = new Promise<void>((resolve) => {
    open = resolve;
  });
  return { open, opened };
}

/** A flow whose key opens and whose broadcast ends when the test says so, else at once. */
function openFlow(
  changes: Partial<ConfirmFlowInput> = {},
  steps: { unlocking?: Promise<void>; sending?: Promise<void> } = {},
) {
  // By default biometrics hand over to the passcode, so a test goes through submitPassword unless
  // it mocks authorize.
  const authorization: BiometricAuthorization = { kind: 'ask' };
  const ports = {
    authorize: jest.fn<Promise<BiometricAuthorization>, []>(async () => authorization),
    submit: async (transfer, credential, onBeforeSubmit) => {
      // A wrong passcode is turned down before the unlocking wait and before the hook, so it can't
      // touch the list of payments. A private key skips this check.
      if ('password' in credential && credential.password !== PIN) {
        return { kind: 'invalid_password' };
      }
      await steps.unlocking;
      // The flow's last chance to object. It has to throw if the attempt is void, because the next
      // line already counts the payment.
      onBeforeSubmit();
      paid.push(transfer.sendAmount);
      // Comes after the entry in the list: a gate here keeps the payment on its way, and a
      // rejected promise makes the submission fail.
      await steps.sending;
      return { kind: 'submitted', txHash: '0x1' };
    },
    leave: jest.fn(),
  } satisfies ConfirmFlowPorts;
  const input = { ...details, ...changes };
  const flow = createConfirmFlow(input, ports);
  const leaveScreen = flow.enterScreen();
  return { flow, ports, input, leaveScreen };
}

/**
 * Waits one turn of Node's real event loop, by which time the promise callbacks already queued
 * have run.
 */
const settle = () => new Promise(jest.requireActual('node:timers').setImmediate);
const toasts = () => getToasts().map(({ title }) => title);

beforeAll(initI18n);
beforeEach(() => {
  paid = [];
  jest.mocked(details.retryFee).mockClear();
  clearTokenSendTransferDraft();
  // The same amount as in the details, so a test can tell a draft that was cleared from one that
  // was kept.
  setTokenSendAmount('1');
});
afterEach(() => hideToast());

test('a wrong passcode keeps asking; the right one pays, once for two quick presses', async () => {
  const { flow, ports } = openFlow();
  await flow.confirmForm();
  expect(flow.state.getState()).toMatchObject({ isConfirmPhase: true });
  await flow.authorize();
  // The dialog stays open with its message and the attempt stays valid, so the right passcode
  // needs no new authorization.
  await flow.submitPassword('1');
  expect(flow.state.getState()).toMatchObject({
    isPasswordModalOpen: true,
    passwordErrorMessage: t('common.invalidPassword'),
  });

  // Both presses start before either has finished; the second has to find the first one under way,
  // or the list would hold two entries.
  await Promise.all([flow.submitPassword(PIN), flow.submitPassword(PIN)]);
  expect(paid).toEqual(['1']);
  expect(flow.state.getState()).toMatchObject({
    isConfirmPhase: false,
    isPasswordModalOpen: false,
  });
  expect(useTransferTokenStore.getState().amount).toBe('');
  expect(toasts()).toEqual([t('token.send.transactionSubmitted')]);
  expect(ports.leave).toHaveBeenCalledTimes(1);
});

test('a fingerprint is asked for once and pays without the passcode', async () => {
  const { flow, ports } = openFlow();
  ports.authorize.mockResolvedValue({ kind: 'authorized', privateKey: 'key' });
  await Promise.all([flow.authorize(), flow.authorize()]);
  expect(ports.authorize).toHaveBeenCalledTimes(1);
  expect(paid).toEqual(['1']);
});

type OpenedFlow = ReturnType<typeof openFlow>;

/**
 * Ways to take back an approval. They run twice below: against a passcode that is being checked
 * and against a fingerprint that is granted late.
 */
const changeOfMind: [string, (opened: OpenedFlow) => void][] = [
  ['another amount', ({ flow, input }) => flow.update({ ...input, sendAmount: '100' })],
  [
    'another fee',
    ({ flow, input }) =>
      flow.update({ ...input, feeResult: { level: 'fast', cost: 6n, costStr: '' } }),
  ],
  [
    'another amount and the first one again',
    ({ flow, input }) => {
      // The details end up equal to the approved ones, so comparing them just before the broadcast
      // would notice nothing. The attempt has to become void at the moment of the change.
      flow.update({ ...input, sendAmount: '100' });
      flow.update(input);
    },
  ],
  ['cancel', ({ flow }) => flow.cancel()],
  ['the closed dialog', ({ flow }) => flow.dropAttempt()],
  ['the left screen', ({ leaveScreen }) => leaveScreen()],
];

test.each(changeOfMind)('%s while the passcode is checked stops the payment', async (_, change) => {
  const { open, opened } = createGate();
  const opening = openFlow({}, { unlocking: opened });
  const { flow } = opening;
  await flow.authorize();
  const submission = flow.submitPassword(PIN);
  // The gate keeps the key back until the change is in, so the flow has to notice it after the
  // right passcode was handed over.
  change(opening);
  open();
  await submission;
  expect(paid).toEqual([]);
  expect(toasts()).toEqual([t('token.send.transferDetailsChanged')]);
  expect(flow.state.getState().isPasswordModalOpen).toBe(false);
});

test.each(changeOfMind)('%s makes a fingerprint that comes later void', async (_, change) => {
  const { open, opened } = createGate();
  const opening = openFlow();
  const { flow, ports } = opening;
  // The key arrives only after the change, and having it must not be enough to start a payment.
  ports.authorize.mockImplementation(async () => {
    await opened;
    return { kind: 'authorized', privateKey: 'key' };
  });
  const authorization = flow.authorize();
  change(opening);
  open();
  await authorization;
  expect(paid).toEqual([]);
  expect(toasts()).toEqual([t('token.send.transferDetailsChanged')]);
});

test('a redraw without a change takes nothing back', async () => {
  const { flow, input } = openFlow();
  await flow.authorize();
  // A new fee object with the same content. If the flow compared by identity, every redraw would
  // void the open passcode dialog.
  flow.update({ ...input, feeResult: { level: 'fast', cost: 5n, costStr: '' } });
  await flow.submitPassword(PIN);
  expect(paid).toEqual(['1']);
});

test('while a payment is on its way no other one starts, on this screen or a new one', async () => {
  const { open, opened } = createGate();
  const { flow, leaveScreen, ports } = openFlow({}, { sending: opened });
  await flow.authorize();
  const submission = flow.submitPassword(PIN);
  // Lets the submission pass the hook and reach the sending gate. Before that point, the cancel
  // below would still stop the payment.
  await settle();
  flow.cancel();
  leaveScreen();

  // The second flow is newly created, so the lock that holds it back has to be shared between
  // flows and can't be part of one.
  for (const again of [flow, openFlow().flow]) {
    await again.confirmForm();
    expect(again.state.getState().isConfirmPhase).toBe(false);
    await again.authorize();
    await again.submitPassword(PIN);
  }
  // Removes any toast from the attempts in the loop, so the one checked below belongs to the
  // payment itself.
  hideToast();
  open();
  await submission;
  expect(paid).toEqual(['1']);
  expect(toasts()).toEqual([t('token.send.transactionSubmitted')]);
  // Whatever the user opened since stays open; the paid amount is not offered again.
  expect(ports.leave).not.toHaveBeenCalled();
  expect(useTransferTokenStore.getState().amount).toBe('');
});

test('an amount typed while the last payment was on its way stays', async () => {
  const { open, opened } = createGate();
  const { flow, leaveScreen } = openFlow({}, { sending: opened });
  await flow.authorize();
  const submission = flow.submitPassword(PIN);
  await settle();
  leaveScreen();
  // The draft no longer holds the paid amount of 1, so the success that follows must leave it
  // alone.
  setTokenSendAmount('2');
  open();
  await submission;
  expect(useTransferTokenStore.getState().amount).toBe('2');
});

// Each row gives the error code, the message, whether the confirm step stays open and how often
// the fee is fetched again. A changed fee leads back to the form, while a lack of TRX fetches the
// fee and stays.
test.each([
  ['TRON_FEE_CHANGED', 'token.send.tronFeeChanged', false, 1],
  ['TRON_INSUFFICIENT_TRX', 'token.send.insufficientNativeWithGas', true, 1],
  ['TRON_BLOCK_STALE', 'token.send.tronBlockStale', true, 0],
  ['RECOVERY_SEND_BUSY', 'token.send.transferFailed', true, 0],
] as const)(
  'after %s the transfer can be tried again',
  async (code, key, isConfirmPhase, retries) => {
    const { flow } = openFlow({}, { sending: Promise.reject(new Error(code)) });
    await flow.confirmForm();
    await flow.authorize();
    await flow.submitPassword(PIN);
    expect(toasts()).toEqual([t(key, { symbol: 'TRX' })]);
    expect(flow.state.getState().isConfirmPhase).toBe(isConfirmPhase);
    expect(details.retryFee).toHaveBeenCalledTimes(retries);
    expect(useTransferTokenStore.getState().amount).toBe('1');

    // The dialog opens again, which shows that the failed payment has released the lock.
    await flow.authorize();
    expect(flow.state.getState().isPasswordModalOpen).toBe(true);
  },
);

test('the form stops what is invalid, not backed up or not activated', async () => {
  const invalid = openFlow({ formValidation: { valid: false, message: 'too much' } });
  await invalid.flow.confirmForm();
  // Authorizing straight after a refused form must not get as far as the port, which is checked at
  // the end.
  await invalid.flow.authorize();
  const unsaved = openFlow({ needsBackup: true });
  await unsaved.flow.confirmForm();
  expect(unsaved.flow.state.getState().showBackupGate).toBe(true);

  const pi = openFlow({ network: Network.PI });
  // The first answer says the sender isn't activated and the second check fails outright. Both
  // stop the form, each with its own message.
  jest.mocked(isPiAccountActivated).mockResolvedValueOnce(false);
  await pi.flow.confirmForm();
  jest.mocked(isPiAccountActivated).mockRejectedValueOnce(new Error('down'));
  await pi.flow.confirmForm();
  // The wallet without a backup adds no toast; it opens the backup gate instead.
  expect(toasts()).toEqual([
    'too much',
    t('token.send.piSenderNotActivated'),
    t('token.send.piActivationCheckFailed'),
  ]);
  for (const { flow, ports } of [invalid, unsaved, pi]) {
    expect(flow.state.getState().isConfirmPhase).toBe(false);
    expect(ports.authorize).not.toHaveBeenCalled();
  }
});

describe('with a security analysis', () => {
  const verdict = { requestId: 'r', action: 'block' } as Awaited<
    ReturnType<typeof analyzeTransferSecurity>
  >;
  beforeEach(() => {
    jest.useFakeTimers();
    setChainSafetyEnabled(true);
  });
  afterEach(() => {
    jest.useRealTimers();
    // The switch outlasts a test, so it is turned off again for those that expect no analysis.
    setChainSafetyEnabled(false);
  });

  test('a high risk is confirmed apart, and the service hears of it', async () => {
    jest.mocked(analyzeTransferSecurity).mockResolvedValue(verdict);
    const { flow, ports } = openFlow({ aiTradingBetaEnabled: true });
    const confirmation = flow.confirmForm();
    // The mocked verdict is there at once, yet the loading state lasts 1,500 ms. A press in the
    // last millisecond must open nothing.
    await jest.advanceTimersByTimeAsync(1499);
    flow.confirmStep();
    expect(flow.state.getState()).toMatchObject({
      securityAnalysisLoading: true,
      highRiskConfirmOpen: false,
    });
    await jest.advanceTimersByTimeAsync(1);
    await confirmation;
    flow.confirmStep();
    expect(flow.state.getState().highRiskConfirmOpen).toBe(true);
    expect(ports.authorize).not.toHaveBeenCalled();
    await flow.authorize();
    flow.cancel();
    // Authorizing after the warning is reported as accepting the risk, and the cancel after it as
    // a rejection, both under the id of the analysis.
    expect(jest.mocked(sendSecurityFeedback).mock.calls).toEqual([
      [{ requestId: 'r', action: 'confirmed' }],
      [{ requestId: 'r', action: 'rejected' }],
    ]);
  });

  test('an amount typed meanwhile is not shown under the verdict of the last one', async () => {
    jest.mocked(analyzeTransferSecurity).mockResolvedValueOnce(verdict);
    const { flow, input } = openFlow({ aiTradingBetaEnabled: true });
    // Not awaited, since it can't finish until the fake clock moves.
    void flow.confirmForm();
    await jest.advanceTimersByTimeAsync(100);
    expect(flow.state.getState().securityAnalysisLoading).toBe(true);
    // The edit leads back to the form, and the verdict on the amount of 1 must not be stored once
    // the time is up.
    flow.update({ ...input, sendAmount: '100' });
    await jest.advanceTimersByTimeAsync(1500);
    const form = { isConfirmPhase: false, securityAnalysis: null, securityAnalysisLoading: false };
    expect(flow.state.getState()).toMatchObject(form);
  });

  test('a failed one stands in nobody’s way, a late one for an earlier form is dropped', async () => {
    // The service's failure lets the confirm step open with the analysis switched off, instead of
    // blocking the transfer.
    jest.mocked(analyzeTransferSecurity).mockRejectedValueOnce(new Error('down'));
    const { flow } = openFlow({ aiTradingBetaEnabled: true });
    void flow.confirmForm();
    await jest.advanceTimersByTimeAsync(1500);
    const withoutVerdict = { isConfirmPhase: true, securityAnalysisEnabled: false };
    expect(flow.state.getState()).toMatchObject(withoutVerdict);

    jest.mocked(analyzeTransferSecurity).mockResolvedValueOnce(verdict);
    void flow.confirmForm();
    // Cancelled before the clock moves, so the verdict belongs to a form that is no longer waiting
    // for it.
    flow.cancel();
    await jest.advanceTimersByTimeAsync(1500);
    expect(flow.state.getState().securityAnalysis).toBeNull();
  });
});
