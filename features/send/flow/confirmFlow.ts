/*
 * Takes a filled form through the security analysis and the owner's consent to one submission.
 * confirmForm opens the confirm phase, confirmStep leads to authorize, and a key from the
 * fingerprint or a typed password both end in submit. The closure keeps the newest input, its
 * scope, the running attempt and the newest confirmation; screens read the store. Confirmations
 * and attempts are matched against these variables after a wait, because cancel, update or a lost
 * screen may have changed them. The caller has to pass each new input to update.
 */
import { shallow } from 'zustand/shallow';
import { createStore } from 'zustand/vanilla';
import {
  type SecurityFeedback,
  sendSecurityFeedback,
} from '@/payments/safety/sendSecurityFeedback';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { resolveTransferSecurityAnalysisRequest } from '../rules/transferSecurity';
import {
  getTokenSendTransferDraftSnapshot,
  setTokenSendAmount,
  type TransferDraft,
} from '../transferDraft';
import type { BiometricAuthorization } from './authorizeByBiometrics';
import type { ConfirmedTransfer } from './confirmedTransfer';
import {
  type ConfirmFlowInput,
  type ConfirmFlowState,
  FORM_STEP,
  NO_ANALYSIS,
  PAYMENT_FIELDS,
  readSendScope,
  type SendScope,
} from './confirmFlowState';
import type { ConfirmTransferResult, TransferCredential } from './confirmTransfer';
import { findPiSenderObstacle } from './piSenderObstacle';
import { loadTransferSecurityAnalysis } from './transferAnalysis';
import { explainTransferFailure, STALE_AUTHORIZATION } from './transferFailure';
import { useTransferInFlight } from './transferInFlight';

/**
 * What the flow needs from outside. authorize runs once per attempt, submit once per credential
 * tried on a valid attempt, and leave only after a sent transfer whose screen is still shown.
 */
export interface ConfirmFlowPorts {
  /** Asks for fingerprint or face, where the sender's wallet has them. */
  authorize: (account: WalletAccountRow) => Promise<BiometricAuthorization>;
  /** Calls `onBeforeSubmit` when the key is open and nothing is signed yet. */
  submit: (
    transfer: ConfirmedTransfer,
    credential: TransferCredential,
    onBeforeSubmit: () => void,
  ) => Promise<ConfirmTransferResult>;
  /** Closes the screens of the send. */
  leave: () => void;
}

/** One consent of the owner. It is good for one transfer, with the details it was given for. */
interface Attempt {
  /**
   * The object that was current at the press; an update that replaces it voids this attempt.
   */
  scope: SendScope;
  securityReqId: string | null;
  isSubmitting: boolean;
}

/**
 * The way from a valid form to a sent transfer. Passcode, fingerprint, changed details, cancel, lost
 * focus and second presses meet here: what is sent is what the owner agreed to, and only once.
 */
export function createConfirmFlow(initial: ConfirmFlowInput, ports: ConfirmFlowPorts) {
  const state = createStore<ConfirmFlowState>(() => FORM_STEP);
  const { getState: get, setState: set } = state;
  let input = initial;
  /** Compared by identity: details that changed and came back are others, too. */
  let scope = readSendScope(initial);
  let attempt: Attempt | null = null;
  /** The latest confirmation of the form; what was asked for an earlier one is out of date. */
  let confirmation: symbol | null = null;
  let isOnScreen = false;

  const update = (next: ConfirmFlowInput) => {
    input = next;
    const nextScope = readSendScope(next);
    // Equal fields keep the old scope object. A new one on each update would void a consent whose
    // details never changed.
    if (shallow(scope, nextScope)) return;
    // A cost that moves from 5n to 6n is no other payment: the confirm phase and its analysis
    // stay, but the new scope object voids a waiting attempt. An amount that goes from '1' to '2'
    // ends the phase as well.
    const isOther = PAYMENT_FIELDS.some((field) => scope[field] !== nextScope[field]);
    scope = nextScope;
    // Neither the confirmation nor the analysis of the last payment speaks for another one.
    if (isOther && confirmation) {
      confirmation = null;
      set({ isConfirmPhase: false, highRiskConfirmOpen: false, ...NO_ANALYSIS });
    }
  };

  const enterScreen = () => {
    isOnScreen = true;
    // Voids an attempt that has not passed onBeforeSubmit. One that is past it runs on, and finish
    // then skips leave.
    return () => {
      isOnScreen = false;
      dropAttempt();
    };
  };

  const confirmForm = async () => {
    if (useTransferInFlight.getState().isSubmitting) return;
    if (!input.formValidation.valid) return showError(input.formValidation.message);
    if (input.needsBackup) return set({ showBackupGate: true });
    const mine = Symbol('confirmation');
    // Cancel, a new press or another payment replaces this symbol, so a late answer is dropped
    // instead of opening the confirm phase again.
    confirmation = mine;
    const obstacle = await findPiSenderObstacle(input);
    if (confirmation !== mine) return;
    if (obstacle) return showError(t(obstacle));

    const request = resolveTransferSecurityAnalysisRequest(input);
    if (!request) return set({ isConfirmPhase: true, ...NO_ANALYSIS });
    set({
      isConfirmPhase: true,
      securityAnalysis: null,
      securityAnalysisLoading: true,
      securityAnalysisEnabled: true,
    });
    const securityAnalysis = await loadTransferSecurityAnalysis(request);
    if (confirmation !== mine) return;
    const securityAnalysisEnabled = securityAnalysis !== null;
    set({ securityAnalysis, securityAnalysisEnabled, securityAnalysisLoading: false });
  };

  const confirmStep = () => {
    if (get().securityAnalysisLoading) return;
    if (get().securityAnalysis?.action === 'block') set({ highRiskConfirmOpen: true });
    else void authorize();
  };

  const cancel = () => {
    // Goes first, because the reset below clears the requestId that the feedback reads from the
    // store.
    sendFeedback('rejected');
    dropAttempt();
    confirmation = null;
    set({ isConfirmPhase: false, highRiskConfirmOpen: false, ...NO_ANALYSIS });
  };

  const sendFeedback = (action: SecurityFeedback['action']): string | null => {
    const requestId = input.aiTradingBetaEnabled && get().securityAnalysis?.requestId;
    if (!requestId) return null;
    sendSecurityFeedback({ requestId, action });
    return requestId;
  };

  const authorize = async () => {
    set({ highRiskConfirmOpen: false });
    const { formValidation, fromAccount } = input;
    if (!formValidation.valid) return showError(formValidation.message);
    // A second press on the same details does nothing, also while the password dialog waits. An
    // attempt with outdated details may be replaced, unless its submission still runs.
    const isUnderWay = attempt && (attempt.isSubmitting || attempt.scope === scope);
    if (isUnderWay || useTransferInFlight.getState().isSubmitting || !fromAccount) return;
    const mine = { scope, securityReqId: sendFeedback('confirmed'), isSubmitting: false };
    attempt = mine;
    const authorization = await ports.authorize(fromAccount);
    if (authorization.kind === 'authorized') {
      return submit(mine, { privateKey: authorization.privateKey });
    }
    if (attempt !== mine) return;
    if (authorization.kind === 'ask') return set({ isPasswordModalOpen: true });
    dropAttempt();
    showError(t('token.send.transferFailed'));
  };

  const isCurrent = (mine: Attempt) =>
    mine === attempt && mine.scope === scope && input.formValidation.valid;

  const dropAttempt = () => {
    attempt = null;
    set({ isPasswordModalOpen: false, passwordErrorMessage: '' });
  };

  // A null attempt, as when a password arrives after a drop, takes the same way out as changed
  // details: an error and no call of ports.submit.
  const submit = async (mine: Attempt | null, credential: TransferCredential) => {
    if (mine?.isSubmitting) return;
    const transfer = mine && isCurrent(mine) ? readTransfer(input, mine) : undefined;
    if (!mine || !transfer) {
      if (mine === attempt) dropAttempt();
      const { formValidation } = input;
      const details = t('token.send.transferDetailsChanged');
      return showError(formValidation.valid ? details : formValidation.message);
    }
    mine.isSubmitting = true;
    // Taken before the send, so that finish can tell whether the draft was edited meanwhile.
    const draft = getTokenSendTransferDraftSnapshot();
    let isSending = false;
    const onBeforeSubmit = () => {
      // Opening the key takes time, so the consent is checked once more. The throw comes before
      // signing; past this point cancel no longer stops the transfer.
      if (!isCurrent(mine)) throw new Error(STALE_AUTHORIZATION);
      isSending = true;
      useTransferInFlight.setState({ isSubmitting: true });
      set({ isPasswordModalOpen: false });
    };
    let result: ConfirmTransferResult;
    try {
      result = await ports.submit(transfer, credential, onBeforeSubmit);
    } catch (error) {
      return fail(mine, transfer, error);
    } finally {
      // A wrong password leaves the attempt in place, and clearing this lets the owner try again.
      // The shared flag is lowered only if this run raised it.
      mine.isSubmitting = false;
      if (isSending) useTransferInFlight.setState({ isSubmitting: false });
    }
    if (result.kind === 'submitted') finish(draft);
    else if (mine === attempt) set({ passwordErrorMessage: t('common.invalidPassword') });
  };

  /** The screen may be gone by now, and the user busy with the next transfer. */
  const finish = (sent: TransferDraft) => {
    attempt = null;
    confirmation = null;
    set(FORM_STEP);
    // A sent amount of '1' is cleared while the draft is unchanged; a '2' typed since for the next
    // transfer stays.
    if (shallow(sent, getTokenSendTransferDraftSnapshot())) setTokenSendAmount('');
    showToast({ message: t('token.send.transactionSubmitted'), action: 'info' });
    if (isOnScreen) ports.leave();
  };

  const fail = (mine: Attempt, transfer: ConfirmedTransfer, error: unknown) => {
    // After a cancel, attempt may belong to a newer press, whose dialog must stay open.
    if (mine === attempt) dropAttempt();
    const failure = explainTransferFailure(error, transfer);
    showError(failure.message);
    if (failure.backToForm) set({ isConfirmPhase: false });
    if (failure.needsNewFee) input.retryFee();
  };

  return {
    state,
    update,
    enterScreen,
    confirmForm,
    confirmStep,
    cancel,
    authorize,
    submitPassword: (password: string) => submit(attempt, { password }),
    dropAttempt,
  };
}

/**
 * Gives undefined while account, network, token or fee is missing, which submit reports as changed
 * details. A missing estimatedGas is let through.
 */
function readTransfer(input: ConfirmFlowInput, attempt: Attempt): ConfirmedTransfer | undefined {
  const { fromAccount, network, transferToken, feeResult } = input;
  if (!fromAccount || !network || !transferToken || !feeResult) return undefined;
  const { toAddress, sendAmount, estimatedGas } = input;
  const { securityReqId } = attempt;
  const details = { toAddress, sendAmount, estimatedGas, securityReqId };
  return { fromAccount, network, transferToken, feeResult, ...details };
}

function showError(message: string): void {
  showToast({ message, action: 'error' });
}
