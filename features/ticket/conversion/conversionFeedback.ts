/*
 * Turns the state changes of a conversion into toasts. withConversionFeedback subscribes to the
 * store and shows what describeConversion returns for each change, replacing its previous toast.
 * describeConversion itself shows nothing; it needs the phase before the change to tell news from
 * repetition. The first three imports bind no name and count for their effect alone.
 */
import '@/ui/i18n/messages/ticketConversionFeedback';
import '@/ui/i18n/messages/ticketFlashForm';
import '@/ui/i18n/messages/ticketTierChange';
import { isAuthError, WalletCoreApiError } from '@/api/wallet-core/errors';
import { t } from '@/ui/i18n/t';
import { hideToast, type ShowToastOptions, showToast } from '@/ui/toast/toasts';
import type { TicketConversionKind } from './conversionIntent';
import type { TicketConversion, TicketConversionState } from './createTicketConversion';

type Feedback = Pick<ShowToastOptions, 'message' | 'action'>;

const SHOWN_MS = 5000;
/** Above it, codes are the service's own, and so are the words that come with them. */
const LAST_TRANSPORT_CODE = 40000;

/** Tells the user how each conversion of a machine ends, for as long as the machine lives. */
export function withConversionFeedback(
  conversion: TicketConversion,
  kind: TicketConversionKind,
): TicketConversion {
  // The toast on screen, if any. At most one per conversion is kept, so an outcome replaces the
  // earlier notice instead of piling up on it.
  let toast: string | null = null;
  const hide = () => {
    if (toast !== null) hideToast(toast);
    toast = null;
  };
  conversion.store.subscribe((state, before) => {
    const feedback = describeConversion(kind, state, before.phase);
    if (!feedback) return;
    hide();
    toast = showToast({ ...feedback, duration: SHOWN_MS });
  });
  return {
    ...conversion,
    // Callers must dispose the returned object, since the wrapped one knows nothing of the toast.
    // Hiding comes last, so that a toast raised by a state change during the disposal goes too.
    dispose: () => {
      conversion.dispose();
      hide();
    },
  };
}

/** Null where there is nothing to tell. */
export function describeConversion(
  kind: TicketConversionKind,
  { phase, receipt, error }: TicketConversionState,
  phaseBefore: TicketConversionState['phase'],
): Feedback | null {
  const values = {
    operation: t(`ticketConversionFeedback.${kind}`),
    quantity: receipt?.quantity ?? 0,
    pts: receipt?.pts ?? '',
  };
  // A canceled receipt, or none at all, falls through to the next branch and is told as a refusal,
  // although the phase is 'done'.
  if (phase === 'done' && receipt && receipt.status !== 'canceled') {
    return { message: t(`ticketConversionFeedback.${receipt.status}`, values), action: 'success' };
  }
  if (phase === 'done' || (phase === 'ready' && error !== undefined)) {
    return { message: explainRefusal(kind, error), action: 'warning' };
  }
  if (phase === 'error') {
    return { message: t('ticketConversionFeedback.error', values), action: 'error' };
  }
  // Told only on arrival from submitting or checking; a conversion that was pending already gives
  // null and no second toast.
  if (phase === 'pending' && (phaseBefore === 'submitting' || phaseBefore === 'checking')) {
    const key =
      kind === 'flash' ? 'ticketFlashForm.blocked.pending' : 'ticketConversionFeedback.pending';
    return { message: t(key, values), action: 'warning' };
  }
  return null;
}

/**
 * Code 40001 shows the service's own message, 40000 does not. A code that is no number becomes
 * NaN, fails the comparison and gets the general sentence, as do authentication errors and a
 * missing error.
 */
function explainRefusal(kind: TicketConversionKind, error: unknown): string {
  const isExplained =
    error instanceof WalletCoreApiError &&
    !isAuthError(error) &&
    Number(error.code) > LAST_TRANSPORT_CODE;
  if (isExplained) return error.message;
  return t(kind === 'flash' ? 'ticketFlashForm.notAccepted' : 'ticketTierChange.notAccepted');
}
