/*
 * Holds the short texts around the list of pending transactions. PendingOutcome reads the
 * controller for the last operation and the current error, PendingGaps works out from the loaded
 * data what is missing, and both write through Notice, which the page uses directly as well.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { errorKey } from './errorKey';
import type { PendingRecoveryData } from './loadPendingTransactions';
import { outcomeKey } from './outcomeKey';
import type { PendingRecoveryController } from './usePendingTransactions';

/** How the last replacement went, and what went wrong. */
export function PendingOutcome({ controller }: { controller: PendingRecoveryController }) {
  const { operation, query } = controller;
  const t = useT();
  // One error shows at a time: that of an action hides that of loading the list.
  const error = controller.error ?? query.error;
  return (
    <>
      {operation ? (
        <Notice className={operation.outcome === 'failed' ? 'text-error-500' : 'text-success-500'}>
          {t(`pendingTransactions.outcomes.${outcomeKey(operation)}`, {
            nonce: operation.attempt.nonce,
          })}
        </Notice>
      ) : null}
      {error ? (
        <Notice isAlert className="text-error-500">
          {t(errorKey(error))}
        </Notice>
      ) : null}
    </>
  );
}

/** What the list can't show. */
export function PendingGaps({ data }: { data: PendingRecoveryData }) {
  const t = useT();
  const { items, latestNonce, pendingNonce, notFoundHashes, unsupportedHashes } = data;
  // The first item has to be the one with the lowest nonce. With 7 as the latest nonce and a first
  // item at 9, the notice names 7 as the nonce that holds up the rest. In an empty list the
  // pending nonce stands in: 8 against 7 still shows the notice, 7 against 7 doesn't.
  const firstNonce = items[0]?.nonce ?? pendingNonce;
  return (
    <>
      {data.incomplete || !data.poolAvailable ? (
        <Notice>{t('pendingTransactions.partial')}</Notice>
      ) : null}
      {notFoundHashes.length > 0 ? (
        <Notice>{t('pendingTransactions.notFound', { count: notFoundHashes.length })}</Notice>
      ) : null}
      {firstNonce > latestNonce ? (
        <Notice className="text-error-500">
          {t('pendingTransactions.gap', { nonce: latestNonce })}
        </Notice>
      ) : null}
      {unsupportedHashes.length > 0 ? (
        <Notice>
          {t('pendingTransactions.unsupportedCount', { count: unsupportedHashes.length })}
        </Notice>
      ) : null}
    </>
  );
}

interface NoticeProps {
  /**
   * Gives the text the alert role, for screen readers; the look doesn't change.
   */
  isAlert?: boolean;
  className?: string;
  children: string;
}

export function Notice({ isAlert, className, children }: NoticeProps) {
  return (
    <Text
      size="sm"
      accessibilityRole={isAlert ? 'alert' : undefined}
      className={cn('text-fg-secondary', className)}
    >
      {children}
    </Text>
  );
}
