/*
 * Decides what the error sheet says and offers for a failure. `errorTextKey` first reduces the
 * error and the recovery diagnostics to one text key. `adviseOnError` then looks that key up in
 * the lists below and weighs it against the order, the paying wallet and the network. `canRecheck`
 * is also called at the moment of a press, when time has moved on. Nothing here changes state, and
 * the time is passed in.
 */
import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { UCardController } from '../controller/ucardController';
import { type UCardErrorKey, ucardErrorKey } from '../records/failures';
import type { UCardPaidOrder } from '../records/order';
import { canPayUCard } from '../records/orderRules';

type Diagnostics = ReturnType<EvmSendRecovery['readDiagnostics']>;

/** The texts under "ucard.errors."; those of a failed look at earlier payments say what is missing. */
export type UCardErrorTextKey =
  UCardErrorKey | `discovery${'Network' | 'Service' | 'Auth' | 'Local' | 'Limit' | 'Unknown'}`;

/**
 * Failures mended by changing what was entered. None is a payment key, so they bring up no order
 * details and no wallet button.
 */
const EDIT_KEYS: readonly UCardErrorTextKey[] = [
  'custom',
  'referral',
  'soldOut',
  'identity',
  'credential',
  'invalidEmail',
  'invalidVerificationCode',
  'cardUnavailable',
];
/**
 * Failures after which paying can be tried again, if `canRecheck` agrees; otherwise the advice
 * falls back to a refresh.
 */
const RECHECK_KEYS: readonly UCardErrorTextKey[] = [
  'rpc',
  'discoveryIncomplete',
  'discoveryNetwork',
  'discoveryService',
  'discoveryAuth',
  'discoveryLocal',
  'discoveryLimit',
  'discoveryUnknown',
  'nonceGap',
  'recoveryConflict',
  'pending',
  'paymentContextChanged',
  'switchNetwork',
  'quote',
];
/**
 * Failures that call for asking about the order first. They are tested before the payer, so this
 * works from a wallet that isn't the paying one.
 */
const STATUS_KEYS: readonly UCardErrorTextKey[] = [
  'original',
  'requestConflict',
  'recoveryUnknown',
  'recoveryTimeout',
  'recoveryOldSucceeded',
  'paymentRecheck',
  'paymentStatusChanged',
];
/**
 * Adds a second button and leaves the main one alone: each key here is also in the recheck or the
 * status list, which settles the main action.
 */
const PENDING_KEYS: readonly UCardErrorTextKey[] = [
  'discoveryIncomplete',
  'discoveryLocal',
  'discoveryLimit',
  'discoveryUnknown',
  'nonceGap',
  'recoveryConflict',
  'recoveryUnknown',
  'recoveryTimeout',
  'pending',
];
/**
 * Takes in the three lists above, so a key added to one of them counts as a payment failure too.
 * Repeated keys, such as 'rpc', do no harm because the list is only searched.
 */
const PAYMENT_KEYS: readonly UCardErrorTextKey[] = [
  'usdt',
  'gas',
  'payerMismatch',
  'network',
  'networkLocked',
  'noLocalSignature',
  'cannotSign',
  'rpc',
  'estimate',
  ...RECHECK_KEYS,
  ...STATUS_KEYS,
  ...PENDING_KEYS,
];

/**
 * The first match wins, remote failures before local ones. With an 'auth' and a 'service' failure
 * together the result is 'discoveryAuth'; with no remote failure and the sources 'local-read' and
 * one ending in '-limit', it is 'discoveryLimit'.
 */
export function errorTextKey(error: string | null, diagnostics: Diagnostics): UCardErrorTextKey {
  // Diagnostics refine this one error; any other, or missing diagnostics, takes the general
  // mapping.
  if (error !== 'RECOVERY_DISCOVERY_INCOMPLETE' || !diagnostics) return ucardErrorKey(error);
  const failures = Object.values(diagnostics.remoteFailures);
  const sources = diagnostics.incompleteSources;
  if (failures.includes('auth')) return 'discoveryAuth';
  if (failures.some((kind) => kind === 'invalid-response' || kind === 'service')) {
    return 'discoveryService';
  }
  // Reached when failures exist but none is of the kinds tested above.
  if (failures.length) return 'discoveryNetwork';
  if (sources.some((source) => source.endsWith('-limit'))) return 'discoveryLimit';
  if (sources.some((source) => ['local-read', 'recovery-read', 'swap-read'].includes(source))) {
    return 'discoveryLocal';
  }
  // The last resort: a count of 2 missing hashes gives 'discoveryUnknown', a count of 0
  // 'discoveryIncomplete'.
  return diagnostics.missingHashCount ? 'discoveryUnknown' : 'discoveryIncomplete';
}

/** What helps, as the main button of the error sheet. */
type ErrorAction =
  | 'verifyWallet'
  | 'edit'
  | 'finishRequest'
  | 'checkOrder'
  | 'chooseWallet'
  | 'recheck'
  | 'switchNetwork'
  | 'refresh';

export interface ErrorAdvice {
  textKey: UCardErrorTextKey;
  action: ErrorAction;
  isEditing: boolean;
  /** Of the order, when the failure is about its payment. */
  paid: UCardPaidOrder | null;
  /**
   * Set from a paid reservation even when `paid` is null because the failure isn't about payment.
   */
  orderNetwork: Network | null;
  offersWallets: boolean;
  offersPendingTransactions: boolean;
}

/**
 * Naming just these parts lets the sheet pass a copy of the controller with the held failure put
 * in.
 */
type Surroundings = Pick<
  UCardController,
  | 'error'
  | 'fundingIssue'
  | 'order'
  | 'clock'
  | 'signatureState'
  | 'networkChange'
  | 'selectedNetwork'
  | 'selectedAddress'
>;

/**
 * The wallet button never doubles the main one. It needs a status error, whose main action is
 * 'checkOrder', or a funding issue, for which the sheet leaves the main action out.
 */
export function adviseOnError(
  controller: Surroundings,
  diagnostics: Diagnostics,
  monotonicNow: number,
): ErrorAdvice {
  const textKey = errorTextKey(controller.error, diagnostics);
  const { order, selectedNetwork, selectedAddress, fundingIssue } = controller;
  // Other receipts carry no payment to advise on and count as no order from here on.
  const ordered = order?.receiptType === 'paid_reservation' ? order : null;
  const orderNetwork = networkIdToNetwork(Number(ordered?.paymentSnapshot.chainId));
  const isPayer = isSameHex(ordered?.paymentSnapshot.payerAddress, selectedAddress);
  const isOnNetwork = orderNetwork !== null && orderNetwork === selectedNetwork;
  const paid = PAYMENT_KEYS.includes(textKey) ? ordered : null;
  const isStatusError = STATUS_KEYS.includes(textKey);
  const isEditing = EDIT_KEYS.includes(textKey);

  // The order of the tests matters. For 'paymentRecheck' with a foreign wallet selected, the
  // status test answers 'checkOrder' before the payer test could answer 'chooseWallet'; for 'rpc'
  // with that wallet, it is 'chooseWallet'.
  const chooseAction = (): ErrorAction => {
    if (textKey === 'deviceProof' || textKey === 'authentication') return 'verifyWallet';
    if (isEditing) return 'edit';
    if (textKey === 'requestUnfinished') return 'finishRequest';
    if (isStatusError && ordered) return 'checkOrder';
    if (paid && !isPayer) return 'chooseWallet';
    if (RECHECK_KEYS.includes(textKey) && orderNetwork && canRecheck(controller, monotonicNow)) {
      // A payment that could go ahead but for the wallet's network gets the switch offered in
      // place of the recheck.
      return isOnNetwork ? 'recheck' : 'switchNetwork';
    }
    return 'refresh';
  };
  return {
    textKey,
    action: chooseAction(),
    isEditing,
    paid,
    orderNetwork,
    offersWallets: paid !== null && !isPayer && (isStatusError || fundingIssue !== null),
    offersPendingTransactions: PENDING_KEYS.includes(textKey) && isPayer && isOnNetwork,
  };
}

/** Whether the order can still be paid, by this wallet and without a payment under way. */
export function canRecheck(
  { order, clock, signatureState, networkChange, selectedAddress }: Surroundings,
  monotonicNow: number,
): boolean {
  // The service's present time is its last known time plus what has passed on the monotonic clock:
  // server 1,000,000, observed 5,000 and now 65,000 give 1,060,000. Setting the phone's clock
  // doesn't shift it. The null tests come first because the later ones read both values; without a
  // known service time the answer is no.
  return (
    order !== null &&
    clock !== null &&
    canPayUCard(order, clock.server + monotonicNow - clock.observed) &&
    signatureState === 'none' &&
    !networkChange &&
    isSameHex(order.paymentSnapshot.payerAddress, selectedAddress)
  );
}
