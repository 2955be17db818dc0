/*
 * Sets up one stock attempt for a test, with the app, wallet and session in a known state and a
 * fake launch service. A test queues answers, changes the input through update, and reads the
 * phase, page, sheet and replies. The stores are shared by the whole test file, so startAttempt
 * resets them before it creates the attempt.
 */
import {
  getWalletCoreSessionOwner,
  updateWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useAppStore } from '@/wallet/store/appStore';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import type { PelvastraLaunchResult, PelvastraLaunchWallet, ReadyLaunch } from '../../launch/types';
import type { StockAttemptInput } from '../attemptInput';
import { createStockAttempt } from '../createStockAttempt';
import type { ProfileSandbox, StockActionStatus, StockPageAction } from '../types';

export const ADDRESS = '0xabcdef0123456789abcdef0123456789abcdef01';
const ORIGIN = 'https://stocks.example';
/**
 * Counts across tests on purpose, since an attempt does not open a page whose ticket was used
 * before.
 */
let tickets = 0;

/**
 * Makes a new ticket on each call: t1, then t2. To replay a used one, a test must keep the object.
 * The owner is read at the time of the call, so the session scope has to be set first.
 */
export function readyLaunch(changes: Partial<ReadyLaunch> = {}, userCode = 'u1'): ReadyLaunch {
  tickets += 1;
  return {
    status: 'ready',
    launch: { uri: `${ORIGIN}/?ssoToken=t${tickets}&userCode=${userCode}`, origin: ORIGIN },
    owner: getWalletCoreSessionOwner(),
    walletAddressId: '9',
    walletAddress: ADDRESS,
    externalUid: '77',
    authorizationVersion: 1,
    depositVersion: 1,
    withdrawalVersion: 1,
    ...changes,
  };
}

export const PROFILE: ProfileSandbox = {
  mode: 'profile',
  View: () => null,
  readDiagnostics: () => ({}),
  supportsAuthorization: true,
  supportsDeposit: true,
  supportsTradePasswordReset: true,
  supportsFirstPaint: false,
  supportsPreload: true,
  supportsPickerRouteFocus: true,
};

/** An attempt with a stock service that answers what the test says. */
export function startAttempt(changes: Partial<StockAttemptInput> = {}) {
  // These come before createStockAttempt, so that the attempt starts in an unlocked app in front,
  // with the selected account on an EVM network.
  setAppStatus('active');
  useAppLockStore.setState({ hasHydrated: true, isLocked: false });
  useAppStore.getState().setSelectedAccount('wallet', 'account', Network.BSC);
  updateWalletCoreSessionScope(
    { accountId: '70', deviceId: '80', sessionId: '1', terminalStatus: null },
    true,
  );

  // Answers are taken from the front, one for each launch that gets that far; an Error is thrown
  // instead of returned.
  const answers: (PelvastraLaunchResult | Error)[] = [];
  const prepareWallet = jest.fn(async () => ({}) as PelvastraLaunchWallet);
  const requestLaunch = jest.fn(async ({ requireCurrent }: { requireCurrent: () => void }) => {
    // The network takes its time.
    await new Promise((resolve) => setTimeout(resolve, 100));
    // Checked before an answer is taken, so a launch that throws here leaves the queue untouched
    // for the next one.
    requireCurrent();
    // An empty queue means success with a fresh ticket.
    const answer = answers.shift() ?? readyLaunch();
    if (answer instanceof Error) throw answer;
    return answer;
  });

  let input: StockAttemptInput = {
    focused: true,
    mayPreload: true,
    sandbox: PROFILE,
    isProduction: true,
    canAccess: () => true,
    selection: { address: ADDRESS, walletId: 'wallet', selectedAccountId: 'account' },
    baseUrl: getAppApiBaseUrl(),
    look: {
      theme: 'dark',
      language: 'en',
      dockLabel: { fontSize: 11, lineHeight: 14, fontWeight: '500' },
      background: '#000',
      foreground: '#fff',
    },
    onExit: jest.fn(),
    onConfirmed: jest.fn(),
    onDiscarded: jest.fn(),
    ...changes,
  };
  const attempt = createStockAttempt(input, { prepareWallet, requestLaunch });
  // Connects at once, so a launch may already be under way when the test gets control.
  const disconnect = attempt.connect();

  const state = () => attempt.store.getState();
  return {
    attempt,
    input,
    answers,
    requestLaunch,
    disconnect,
    // Changes add up: focused set to false here stays false until a later update sets it. The
    // input handed out above remains the first one, but its mocks are carried over unless a test
    // replaces them.
    update: (next: Partial<StockAttemptInput>) => {
      input = { ...input, ...next };
      attempt.update(input);
    },
    state,
    /** The phase, or why it failed. */
    phase: () => {
      const current = state();
      return current.phase === 'failed' ? current.reason : current.phase;
    },
    // Throws in other phases, so a test that expected a page fails with the phase it found.
    page: () => {
      const current = state();
      if (current.phase !== 'ready') throw new Error(`No page: ${current.phase}`);
      return current.page;
    },
    sheet: () => attempt.requests.store.getState().sheet,
    /** The page asks for something; gives the answers that it gets. */
    ask(action: StockPageAction): StockActionStatus[] {
      // Returned at once and filled later, as answers arrive. The method uses this, so it must be
      // called on the returned object and not taken out of it.
      const replies: StockActionStatus[] = [];
      const reply = (status: StockActionStatus) => replies.push(status);
      this.page().ask({ action, reply, isDocumentCurrent: () => true });
      return replies;
    },
  };
}
