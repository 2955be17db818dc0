/*
 * Puts a page's requests into a queue, shows one at a time through a store and answers each with a
 * promise. `ask` fills the store and starts the fee estimate, token lookup and analysis, which
 * report back on their own time. A tap to sign goes through `tryToSign` to `approve`; answers and
 * endings alike go out through `settle`. The store holds what is drawn, while `pending`,
 * `unlocking` and `endings` decide whose result still counts. The owner has to pass new input to
 * `update`, as account, address and site are read from there.
 */
import { createStore } from 'zustand/vanilla';
import { sendSecurityFeedback } from '@/payments/safety/sendSecurityFeedback';
import { delay } from '@/platform/clock/delay';
import { createQueue } from '@/platform/queue/createQueue';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { readSelectionIds } from '@/wallet/signing/authorizationScope';
import type { NetworkFeeSelection } from '@/wallet/transferFee';
import { resolveDappOrigin } from '../rules/dappOrigin';
import { applyDappTransactionFeeSelection } from '../rules/dappTransactionFee';
import { analyzeConfirmationRequest } from './analyzeConfirmationRequest';
import type {
  ConfirmationRequest,
  ConfirmationResult,
  RequestConfirmation,
} from './confirmationRequest';
import { type ConfirmationInput, type ConfirmationState, IDLE } from './confirmationState';
import { type OpenedKey, openSigningKey, tryKey } from './openSigningKey';
import { estimateRequestFee, withShownFee } from './requestFee';
import { findUnknownToken, readToken } from './unknownToken';

/**
 * An outcome without a key is spread straight into the state, so its field names must match those
 * of `ConfirmationState`.
 */
type KeyOutcome = OpenedKey | { isCredentialWrong: true };

/**
 * `securityRequestId` stays null until the analysis returns, so an answer given before that sends
 * no feedback.
 */
interface Pending {
  settle: (result: ConfirmationResult) => void;
  securityRequestId: string | null;
}

const REFUSED: ConfirmationResult = { success: false };
/** A tap that was meant for the last request must not land on the next. */
const PAUSE_MS = 600;

/**
 * Puts the requests of one browser screen to the user, one after the other, and opens the key for
 * what was confirmed. All end with the stay on the site and with the selection they were made for.
 */
export function createDappConfirmation(initial: ConfirmationInput) {
  const state = createStore<ConfirmationState>(() => IDLE);
  const inOrder = createQueue();
  let input = initial;
  let pending: Pending | null = null;
  /** The try to open the key that still counts. */
  let unlocking: symbol | null = null;
  /** Counts what ended all requests of its moment. */
  let endings = 0;

  const requestConfirmation: RequestConfirmation = (request) => {
    // Taken at the call and compared when the turn comes: a request made at count 2 is refused
    // unseen if `endAll` has raised the count to 3 meanwhile.
    const made = endings;
    const answer = inOrder(async () => {
      const isCurrent = made === endings && request.origin === resolveDappOrigin(input.currentUrl);
      return isCurrent ? ask(request) : REFUSED;
    });
    // Queued behind the request, so the pause begins once that one is answered and holds back the
    // next, while the caller gets its answer without waiting.
    void inOrder(() => delay(PAUSE_MS));
    return answer;
  };

  const ask = (request: ConfirmationRequest) =>
    new Promise<ConfirmationResult>((settle) => {
      // The object's identity marks this request, so late results can tell whether it is still the
      // one on screen.
      const mine: Pending = { settle, securityRequestId: null };
      pending = mine;
      const isAnalyzed = input.aiTradingBetaEnabled;
      const token = findUnknownToken(request);
      // Starting from `IDLE` clears what the last request left, such as its fee level or
      // credential prompt.
      state.setState({
        ...IDLE,
        request,
        isEstimating: true,
        isReadingToken: token !== null,
        securityAnalysisLoading: isAnalyzed,
        securityAnalysisEnabled: isAnalyzed,
      });
      const show = (part: Partial<ConfirmationState>) => {
        if (pending === mine) state.setState(part);
      };
      const { currentAddress, trustedOrigin } = input;
      void estimateRequestFee(request, currentAddress).then((estimate) =>
        show({ estimate, isEstimating: false }),
      );
      if (token) {
        void readToken(request, token).then((found) =>
          show({ token: found, isReadingToken: false }),
        );
      }
      if (isAnalyzed) {
        const subject = { request, currentAddress, trustedOrigin };
        void analyzeConfirmationRequest(subject).then(({ analysis, requestId }) => {
          // Written to this request's own object, so a late analysis can't put its id on the next
          // request.
          mine.securityRequestId = requestId;
          show({ securityAnalysis: analysis, securityAnalysisLoading: false });
        });
      }
    });

  // Without a pending request this only resets the state, so a second call does no harm. Clearing
  // `unlocking` makes a key attempt that is still running drop its result.
  const settle = (result: ConfirmationResult) => {
    pending?.settle(result);
    pending = null;
    unlocking = null;
    state.setState(IDLE);
  };

  // Has to run before `settle`, which clears the `pending` that holds the id.
  const sendFeedback = (action: 'confirmed' | 'rejected') => {
    const requestId = pending?.securityRequestId;
    if (requestId) sendSecurityFeedback({ requestId, action });
  };

  // The raised count refuses the requests still waiting in the queue; `settle` only reaches the
  // one on screen.
  const endAll = () => {
    endings += 1;
    settle(REFUSED);
  };

  const approve = (privateKey: string) => {
    // Read before `settle` resets the store. The estimate may still be undefined here, and
    // `withShownFee` then leaves the params as they are.
    const { request, estimate } = state.getState();
    if (!request || !pending) return;
    sendFeedback('confirmed');
    const { params } = withShownFee(request, estimate);
    const { securityRequestId } = pending;
    settle({ success: true, privateKey, params, securityRequestId });
  };

  /** One try at a time. A key that is opened for a request that is gone by then is dropped. */
  const tryToSign = async (
    openKey: (account: WalletAccountRow, requireCurrent: () => void) => Promise<KeyOutcome>,
  ): Promise<void> => {
    const account = input.selectedAccount;
    if (!pending || unlocking || !account) return;
    const mine = Symbol('unlock');
    const selection = readSelectionIds();
    // Both must hold: this attempt is still the latest, and the wallet's selection is the one it
    // began with.
    const isCurrent = () => unlocking === mine && readSelectionIds() === selection;
    unlocking = mine;
    state.setState({ isUnlocking: true });
    const outcome = await openKey(account, () => {
      if (!isCurrent()) throw new Error('DAPP_CONFIRMATION_CHANGED');
    });
    // The order matters. An attempt that was replaced or closed must leave the state alone, as it
    // may belong to another request by now. A changed selection ends everything, even if a key was
    // opened.
    if (unlocking !== mine) return;
    if (!isCurrent()) return endAll();
    if ('privateKey' in outcome) return approve(outcome.privateKey);
    // Frees the way for another try; the request stays pending while the user types a credential
    // or corrects it.
    unlocking = null;
    state.setState({ isUnlocking: false, ...outcome });
  };

  return {
    state,
    update: (next: ConfirmationInput) => {
      const isSignedOut = input.activityToken !== '' && next.activityToken === '';
      const isElsewhere = describeGround(input) !== describeGround(next);
      // Both checks compare the old input with the new, so the assignment has to come after them.
      input = next;
      if (isSignedOut || isElsewhere) endAll();
    },
    endAll,
    requestConfirmation,
    confirm: () => tryToSign(openSigningKey),
    submitCredential: (credential: string) =>
      tryToSign(async (account, requireCurrent) => {
        const kind = state.getState().credentialKind ?? 'password';
        const privateKey = await tryKey(account, { kind, credential }, requireCurrent);
        return privateKey ? { privateKey } : { isCredentialWrong: true };
      }),
    /** Ends a check that is still running, too. */
    closeCredential: () => {
      // The running attempt no longer finds its symbol in `unlocking` and returns without touching
      // the state.
      unlocking = null;
      state.setState({ credentialKind: null, isUnlocking: false });
    },
    dismissWrongCredential: () => state.setState({ isCredentialWrong: false }),
    reject: () => {
      sendFeedback('rejected');
      settle(REFUSED);
    },
    // Writes the fee into the shown request itself, because `approve` builds the signed params
    // from there.
    selectFee: (selection: NetworkFeeSelection) => {
      const { request } = state.getState();
      if (!request) return;
      const { params } = applyDappTransactionFeeSelection(request, selection);
      state.setState({ request: { ...request, params }, feeLevel: selection.level });
    },
  };
}

export type DappConfirmationStore = ReturnType<typeof createDappConfirmation>;

/**
 * Two inputs with the same string count as the same ground. The address is lowercased so that a
 * different spelling of it ends nothing, and a new URL with an unchanged origin ends nothing
 * either.
 */
function describeGround(input: ConfirmationInput): string {
  return JSON.stringify([
    input.selectedAccount?.id,
    input.currentAddress.toLowerCase(),
    input.selectedNetwork,
    resolveDappOrigin(input.currentUrl),
  ]);
}
