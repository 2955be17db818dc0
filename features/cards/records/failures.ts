/*
 * Reduces whatever was thrown to one code, and a code to the key of the text that explains it. A
 * failure is first unwrapped if signing has wrapped it, then asked for the service's reason, then
 * judged by its HTTP-like code or its own message. The two steps are separate: the code comes from
 * patterns and the key from the table, so a well-formed code without an entry is still passed on
 * and merely gets the key 'generic'.
 */
import { WalletCoreApiError } from '@/api/wallet-core/errors';

/**
 * Both anchors matter: a reason counts only if the whole text is a code, so a sentence that
 * contains one is not taken for it.
 */
const SERVICE_REASON = /^UCARD_[A-Z_]+$/;
/**
 * Narrower than "any upper-case word": the prefix has to be one of the app's families, or the text
 * one of the two bare codes. 'RECOVERY_NONCE_CHANGED' passes, 'Network request failed' does not.
 */
const OWN_CODE =
  /^(?:(?:UCARD|BOX_PAYMENT|RECOVERY|TICKET_FUNDS|WALLET_DEVICE_PROOF)_[A-Z_]+|WRONG_PIN|OWNER_CHANGED)$/;

/** What a failure is told as: the texts stand under "ucard.errors." and this key. */
const CODES_BY_KEY = {
  networkLocked: ['UCARD_NETWORK_LOCKED', 'UCARD_NETWORK_CHANGE_PENDING'],
  switchNetwork: ['UCARD_SWITCH_NETWORK'],
  eligibility: [
    'UCARD_FREE_PENDING_REVIEW',
    'UCARD_FREE_PATH_REQUIRED',
    'UCARD_FREE_ALREADY_CLAIMED',
    'UCARD_ELIGIBILITY_UNAVAILABLE',
    'UCARD_FREE_INELIGIBLE',
  ],
  agreementChanged: ['UCARD_AGREEMENT_CHANGED'],
  clientUpdate: ['UCARD_CLIENT_UPDATE_REQUIRED'],
  soldOut: ['UCARD_CUSTOM_SOLD_OUT'],
  launchSoldOut: ['UCARD_LAUNCH_SOLD_OUT'],
  physicalLimit: ['UCARD_PHYSICAL_LIMIT'],
  reservationLimit: ['UCARD_DEVICE_WALLET_LIMIT', 'UCARD_OWNER_CARD_LIMIT'],
  deviceProof: [
    'UCARD_DEVICE_PROOF_REQUIRED',
    'WALLET_DEVICE_PROOF_SESSION_REQUIRED',
    'WALLET_DEVICE_PROOF_SESSION_INVALID',
  ],
  custom: ['UCARD_CUSTOM_INVALID', 'UCARD_CUSTOM_REJECTED', 'UCARD_CUSTOM_UNAVAILABLE'],
  referral: ['UCARD_REFERRAL_INVALID', 'UCARD_SELF_REFERRAL'],
  identity: ['UCARD_IDENTITY_REQUIRED'],
  usdt: ['BOX_PAYMENT_USDT_INSUFFICIENT'],
  gas: ['BOX_PAYMENT_GAS_INSUFFICIENT'],
  quote: ['BOX_PAYMENT_QUOTE_CHANGED', 'BOX_PAYMENT_PREFLIGHT_EXPIRED'],
  credential: ['WRONG_PIN', 'BOX_PAYMENT_INVALID_CREDENTIAL'],
  original: [
    'UCARD_BIND_UNKNOWN',
    'UCARD_ORIGINAL_REQUIRED',
    'UCARD_HASH_CONFLICT',
    'BOX_PAYMENT_ALREADY_SUBMITTED',
    'BOX_PAYMENT_BROADCAST_UNKNOWN',
    'BOX_PAYMENT_NOT_BOUND',
  ],
  requestUnfinished: ['UCARD_REQUEST_UNFINISHED'],
  paymentOvertaken: ['UCARD_PAYMENT_OVERTAKEN'],
  noLocalSignature: ['UCARD_NO_LOCAL_SIGNATURE'],
  cannotSign: [
    'BOX_PAYMENT_WALLET_CANNOT_SIGN',
    'RECOVERY_WALLET_CANNOT_SIGN',
    'RECOVERY_WALLET_UNAVAILABLE',
  ],
  rpc: [
    'BOX_PAYMENT_RPC_UNAVAILABLE',
    'RECOVERY_RPC_UNAVAILABLE',
    'BOX_PAYMENT_NETWORK_UNAVAILABLE',
  ],
  estimate: ['BOX_PAYMENT_ESTIMATE_FAILED', 'BOX_PAYMENT_FEE_INVALID'],
  network: [
    'BOX_PAYMENT_CHAIN_MISMATCH',
    'BOX_PAYMENT_CHAIN_UNSUPPORTED',
    'RECOVERY_CHAIN_UNSUPPORTED',
    'RECOVERY_TYPE_UNSUPPORTED',
  ],
  discoveryIncomplete: ['RECOVERY_DISCOVERY_INCOMPLETE', 'RECOVERY_POOL_TOO_LARGE'],
  nonceGap: ['RECOVERY_NONCE_GAP'],
  recoveryConflict: [
    'RECOVERY_TRANSACTION_CONFLICT',
    'RECOVERY_CONFLICT',
    'RECOVERY_TRANSACTION_CHANGED',
  ],
  recoveryUnknown: [
    'RECOVERY_WINNER_UNKNOWN',
    'RECOVERY_WINNER_MISMATCH',
    'RECOVERY_PREVIOUS_FAILED',
    'RECOVERY_BROADCAST_UNKNOWN',
  ],
  recoveryOldSucceeded: ['RECOVERY_ORIGINAL_CONFIRMED'],
  paymentContextChanged: ['RECOVERY_SCOPE_CHANGED', 'UCARD_CONTEXT_CHANGED'],
  paymentRecheck: ['UCARD_PAYMENT_RECHECK'],
  paymentStatusChanged: ['UCARD_NOT_PAYABLE', 'UCARD_PAYMENT_CLOSED', 'UCARD_NO_PAYMENT'],
  payerMismatch: [
    'UCARD_PAYER_MISMATCH',
    'UCARD_OWNER_CHANGED',
    'TICKET_FUNDS_OWNER_CHANGED',
    'OWNER_CHANGED',
    'BOX_PAYMENT_SIGNER_MISMATCH',
  ],
  pending: [
    'RECOVERY_NONCE_BLOCKED',
    'RECOVERY_NONCE_CHANGED',
    'RECOVERY_SEND_BUSY',
    'RECOVERY_BUSY',
  ],
  customPending: ['UCARD_CUSTOM_PENDING'],
  authentication: ['UCARD_AUTH_REQUIRED'],
  invalidEmail: ['UCARD_CONTACT_INVALID'],
  invalidVerificationCode: ['UCARD_CODE_INVALID'],
  verificationUnavailable: [
    'UCARD_CHANNEL_UNAVAILABLE',
    'UCARD_LOCALE_INVALID',
    'UCARD_VERIFICATION_UNAVAILABLE',
  ],
  verificationDelivery: ['UCARD_DELIVERY_FAILED'],
  rateLimited: ['UCARD_RATE_LIMITED'],
  identityImmutable: ['UCARD_IDENTITY_IMMUTABLE', 'UCARD_IDENTITY_CHANGED'],
  notOpen: ['UCARD_NOT_OPEN'],
  cardUnavailable: ['UCARD_CARD_INVALID', 'UCARD_CARD_FINISH_INVALID'],
  paymentOptionUnavailable: [
    'UCARD_PAYMENT_OPTION_UNAVAILABLE',
    'UCARD_PAYMENT_OPTION_CONFLICT',
    'UCARD_CHAIN_UNAVAILABLE',
    'UCARD_NETWORK_UNCHANGED',
  ],
  notFound: ['UCARD_NOT_FOUND'],
  requestConflict: ['UCARD_REQUEST_CONFLICT', 'UCARD_REQUEST_INVALID'],
  paymentAttemptLimit: ['UCARD_ATTEMPT_LIMIT'],
  recoveryTimeout: ['RECOVERY_WAIT_TIMEOUT'],
} as const;

/**
 * 'generic' has no entry in the table because it is the fallback. A new key in the table widens
 * this type by itself, and needs a text of its own.
 */
export type UCardErrorKey = keyof typeof CODES_BY_KEY | 'generic';

/**
 * Turns the table round, from key to codes into code to key, once at load. A code has to stand
 * under one key: if it stood under two, the later entry would silently win. The cast is needed
 * because Object.entries widens the keys to string.
 */
const KEYS_BY_CODE: ReadonlyMap<string, UCardErrorKey> = new Map(
  Object.entries(CODES_BY_KEY).flatMap(([key, codes]) =>
    codes.map((code) => [code, key as UCardErrorKey] as const),
  ),
);

/**
 * Accepts null so that callers can hand over the result of ucardFailureReason as it is. Null takes
 * the same way as an unlisted code such as 'UCARD_REQUEST_FAILED': nothing is found, and the key
 * is 'generic'.
 */
export function ucardErrorKey(code: string | null | undefined): UCardErrorKey {
  return KEYS_BY_CODE.get(code ?? '') ?? 'generic';
}

/** The reason that the card service gave for its refusal. */
export function ucardFailureReason(error: unknown): string | null {
  if (!(error instanceof WalletCoreApiError)) return null;
  // The data is whatever came with the error, so its shape is only assumed here; the optional
  // chaining covers null and undefined, and the next line checks the type before the text is used.
  const reason = (error.data as { reason?: unknown } | null | undefined)?.reason;
  return typeof reason === 'string' && SERVICE_REASON.test(reason) ? reason : null;
}

/** The code that a failure is shown by. */
export function ucardDisplayFailureReason(failure: unknown): string {
  // Unwrapping has to come first: otherwise a signing failure caused by 'RECOVERY_NONCE_CHANGED'
  // would be shown by the wrapper's code and get the key 'generic' instead of 'pending'.
  const error = tellingFailure(failure);
  const reason = ucardFailureReason(error);
  // A reason outranks the numeric code: a 500 with 'UCARD_NOT_OPEN' is shown as that, and a 401
  // with a reason does not become 'UCARD_AUTH_REQUIRED'.
  if (reason) return reason;
  if (error instanceof WalletCoreApiError) {
    if (error.isAuthError) return 'UCARD_AUTH_REQUIRED';
    return error.code === 429 ? 'UCARD_RATE_LIMITED' : 'UCARD_REQUEST_FAILED';
  }
  // Reached by errors that did not come from the service, and by thrown values that are no errors
  // at all. Free text is replaced, so a raw message is not returned as a code.
  const isOwnCode = error instanceof Error && OWN_CODE.test(error.message);
  return isOwnCode ? error.message : 'UCARD_REQUEST_FAILED';
}

/**
 * What the last check before a signature finds arrives inside "BOX_PAYMENT_SIGNING_FAILED". The
 * cause says what the user can do about it, if it is one that the app has a code for.
 */
export function tellingFailure(error: unknown): unknown {
  const isWrapped = error instanceof Error && error.message === 'BOX_PAYMENT_SIGNING_FAILED';
  if (!isWrapped) return error;
  const { cause } = error;
  // The cause is judged by the same two patterns as a bare failure, not by the table. A cause that
  // is missing, or says 'no route to host', matches neither, and the wrapper is kept. One layer is
  // opened, not a chain of them.
  const isTelling =
    ucardFailureReason(cause) !== null || (cause instanceof Error && OWN_CODE.test(cause.message));
  return isTelling ? cause : error;
}
