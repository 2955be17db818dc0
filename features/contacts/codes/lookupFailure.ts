/*
 * Turns whatever a failed lookup threw into one translated message. reasonOf picks the wording,
 * and describeLookupFailure adds a second line with the request's id if there is a well-formed
 * one.
 */
import '@/ui/i18n/messages/messagingScanner';
import { AppBusinessError } from '@/api/http/errors';
import { ImRequestTimeoutError, imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { t } from '@/ui/i18n/t';

const TIMEOUTS = [408, 504];
const UNAVAILABLE_CODE = 40_000;
/**
 * Anything else is left out of the message: "no id!" fails for its space and exclamation mark.
 */
const REQUEST_ID = /^[\w-]{1,128}$/;

/** Why somebody wasn't found, for the user and for whoever helps them. */
export function describeLookupFailure(error: unknown): string {
  const requestId = error instanceof AppBusinessError ? error.httpContext.requestId : undefined;
  const reason = reasonOf(error);
  return requestId !== undefined && REQUEST_ID.test(requestId)
    ? `${reason}\n${t('social.qrLookupRequestId', { id: requestId })}`
    : reason;
}

function reasonOf(error: unknown): string {
  // 0 matches none of the statuses below.
  const status = imRequestFailureStatus(error) ?? 0;
  // Must come before the range check: 504 also lies within 500 to 599.
  if (error instanceof ImRequestTimeoutError || TIMEOUTS.includes(status)) {
    return t('social.qrLookupTimeout');
  }
  const isRefusal = error instanceof AppBusinessError;
  const hasUnavailableCode = isRefusal && error.code === UNAVAILABLE_CODE;
  if (status === 404 || (status >= 500 && status < 600) || hasUnavailableCode) {
    return t('social.qrLookupServiceUnavailable');
  }
  return isRefusal
    ? messagingErrorText(error, 'social.qrLookupFailed')
    : t('social.qrLookupFailed');
}
