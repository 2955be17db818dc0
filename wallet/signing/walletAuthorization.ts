/*
 * Gives an operation a way to unlock the account's key and keeps the state that a sheet is drawn
 * from. authenticate tries biometrics or leaves a request behind, which submitCredential then
 * serves until an entry succeeds or a failure ends it. Each run is tied to a scope made at its
 * start, and its result is handed over only if that scope still holds; cancel voids all earlier
 * scopes.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { getAppApiBaseUrl } from '@/config/environment';
import { appState } from '@/platform/app-state/appState';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { isBiometricRefusal, isWrongCredential } from './authenticationFailures';
import {
  type AuthorizationInput,
  buildScopeKey,
  findSigner,
  readSelectionIds,
} from './authorizationScope';
import type { WalletAuthentication } from './unlockAccountKey';

export interface WalletAuthorizationScope {
  baseUrl: string;
  userId: string;
  walletId: string;
  accountId: string;
  address: string;
  requireCurrent: () => void;
}

/**
 * The operation may be called several times, once by biometrics and once for each entry, so it
 * must bear being repeated after a failure.
 */
export type Authenticate = <T>(
  run: (authentication: WalletAuthentication) => Promise<T>,
) => Promise<T>;

export interface AuthorizationState {
  /** An authentication is running. */
  busy: boolean;
  credentialOpen: boolean;
  credentialKind: 'pin' | 'password';
  credentialError: 'ticketFunds.invalid' | null;
  credentialSubmitting: boolean;
}

interface CredentialRequest {
  /**
   * Settles the waiting promise only on success. A failure is thrown to submitCredential, which
   * decides whether it is final.
   */
  attempt: (credential: string) => Promise<void>;
  reject: (error: unknown) => void;
  scope: WalletAuthorizationScope;
  invalidAttempts: number;
}

export interface WalletAuthorization {
  state: StoreApi<AuthorizationState>;
  update: (input: AuthorizationInput) => void;
  scopeForCurrent: () => WalletAuthorizationScope;
  authenticate: Authenticate;
  submitCredential: (credential: string) => Promise<void>;
  cancel: () => void;
}

/**
 * Without credentialKind, which therefore keeps its last value when the sheet closes.
 */
const IDLE = {
  busy: false,
  credentialOpen: false,
  credentialError: null,
  credentialSubmitting: false,
} as const;

/**
 * Unlocks the selected account's key for one operation at a time: by biometrics where the wallet
 * has them, else by a PIN or password that a sheet asks for.
 */
export function createWalletAuthorization(initial: AuthorizationInput): WalletAuthorization {
  const state = createStore<AuthorizationState>(() => ({ ...IDLE, credentialKind: 'password' }));
  let input = initial;
  let generation = 0;
  // A symbol instead of a flag: after a cancel, a new run can start while the old one is still
  // finishing.
  let running: symbol | null = null;
  let request: CredentialRequest | null = null;

  const scopeForCurrent = (): WalletAuthorizationScope => {
    // Fixed now and later compared with the live input, which update replaces.
    const made = { generation, scopeKey: buildScopeKey(input), selection: readSelectionIds() };
    const { selectedWallet, selectedAccount } = input.selection;
    return {
      baseUrl: getAppApiBaseUrl(),
      userId: input.userId,
      walletId: selectedWallet?.id ?? '',
      accountId: selectedAccount?.id ?? '',
      address: selectedAccount?.address.toLowerCase() ?? '',
      requireCurrent: () => {
        // The caller's check goes first, so its own error is the one reported.
        input.requireCurrent();
        // A scope of generation 0 is void once cancel has made it 1, even if user and account are
        // the same.
        const isCurrent =
          generation === made.generation &&
          buildScopeKey(input) === made.scopeKey &&
          readSelectionIds() === made.selection &&
          appState.current() === 'active';
        if (!isCurrent) throw new Error('SOCIAL_WALLET_SCOPE_CHANGED');
      },
    };
  };

  const askForCredential = <T>(
    kind: AuthorizationState['credentialKind'],
    scope: WalletAuthorizationScope,
    run: (authentication: WalletAuthentication) => Promise<T>,
  ) =>
    new Promise<T>((resolve, reject) => {
      const attempt = async (credential: string) => {
        const result = await run({ kind, credential });
        scope.requireCurrent();
        resolve(result);
      };
      // Set before the sheet opens, so an entry always finds its request.
      request = { attempt, reject, scope, invalidAttempts: 0 };
      state.setState({ credentialKind: kind, credentialOpen: true });
    });

  const authenticate: Authenticate = async (run) => {
    const account = findSigner(input.selection);
    // Refused before any state is touched, which leaves a running authentication as it is.
    if (running || !account) throw cannotSign();
    const mine = Symbol('authentication');
    // Set before the first await; a second call during the wait would otherwise get in.
    running = mine;
    state.setState({ busy: true, credentialError: null });
    const scope = scopeForCurrent();
    try {
      scope.requireCurrent();
      const security = await getWalletSecurityInfo(account.wallet_id);
      scope.requireCurrent();
      // Without this await, the finally block would run at once and drop the request while the
      // sheet is waiting.
      if (!security.isV2) return await askForCredential('password', scope, run);
      if (security.hasBiometrics) {
        try {
          const result = await run({ kind: 'biometrics' });
          scope.requireCurrent();
          return result;
        } catch (error) {
          // Asked before the error is judged, so no PIN sheet opens for a scope that has ended.
          scope.requireCurrent();
          // Only a refusal leads to the PIN; a failure of the operation itself is passed on.
          if (!security.hasPin || !isBiometricRefusal(error)) throw error;
        }
      }
      if (!security.hasPin) throw cannotSign();
      return await askForCredential('pin', scope, run);
    } finally {
      // After a cancel, the request and state may already belong to a later run.
      if (running === mine) {
        running = null;
        request = null;
        state.setState(IDLE);
      }
    }
  };

  const submitCredential = async (credential: string) => {
    const current = request;
    if (!current || !credential || state.getState().credentialSubmitting) return;
    state.setState({ credentialSubmitting: true, credentialError: null });
    try {
      current.scope.requireCurrent();
      await current.attempt(credential);
    } catch (error) {
      const failure = judgeFailure(current, error, input.maxCredentialAttempts);
      if (failure) current.reject(failure);
      else state.setState({ credentialError: 'ticketFunds.invalid' });
    }
    // Leaves the state alone if the request was cancelled or replaced during the attempt.
    if (request === current) state.setState({ credentialSubmitting: false });
  };

  const cancel = () => {
    // A run waiting for an entry is rejected right here; one at another step is stopped by its
    // next scope check.
    generation += 1;
    running = null;
    request?.reject(new Error('SOCIAL_WALLET_AUTH_CANCELLED'));
    request = null;
    state.setState(IDLE);
  };

  const update = (next: AuthorizationInput) => {
    input = next;
  };
  return { state, update, scopeForCurrent, authenticate, submitCredential, cancel };
}

/** Null keeps the sheet open for another try. */
function judgeFailure(
  request: CredentialRequest,
  error: unknown,
  maxAttempts = Number.POSITIVE_INFINITY,
): unknown {
  // In a scope that has ended, no error earns another try or counts as a wrong entry.
  try {
    request.scope.requireCurrent();
  } catch {
    return error;
  }
  if (!isWrongCredential(error)) return error;
  // With a maximum of 2, the first wrong entry gives 1 and null, the second 2 and the final error.
  // Without a maximum, the tries never run out.
  request.invalidAttempts += 1;
  return request.invalidAttempts >= maxAttempts
    ? new Error('WALLET_AUTHORIZATION_ATTEMPTS_EXHAUSTED')
    : null;
}

function cannotSign(): Error {
  return new Error('SOCIAL_WALLET_CANNOT_SIGN');
}
