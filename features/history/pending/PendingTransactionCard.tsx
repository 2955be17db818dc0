/*
 * Shows one pending transaction with its place, nonce, amount, recipient and hash. Its nonce
 * against the latest one decides the rest: the transaction whose turn it is gets a highlighted
 * border and two buttons, the others a text that asks to wait. The amount and recipient come from
 * describePending, and a press is only reported through onAction.
 */
import type { Network } from '@/config/network';
import { AppButton } from '@/ui/buttons/AppButton';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import type { PendingEvmTransaction } from '@/wallet/stuck-payments/pendingTransaction';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { describePending } from './describePending';

interface PendingTransactionCardProps {
  transaction: PendingEvmTransaction;
  /** Its place in the list, from 0. */
  index: number;
  /** The next nonce to be mined: only its transaction can be replaced. */
  latestNonce: number;
  /**
   * Decides the symbol and decimals of the amount.
   */
  network: Network;
  /**
   * Blocks the two buttons only; the card stays readable and its hash can still be selected.
   */
  disabled: boolean;
  /**
   * Gets no hash, so the parent has to know which card it is for.
   */
  onAction: (action: RecoveryAction) => void;
}

export function PendingTransactionCard(props: PendingTransactionCardProps) {
  const { transaction, index, latestNonce, network, disabled, onAction } = props;
  const t = useT();
  const { nonce, hash } = transaction;
  // An account's transactions are mined in the order of their nonces. With a latest nonce of 12, a
  // card with nonce 12 has the buttons and one with 13 waits. Two cards that share nonce 12 both
  // have them.
  const isCurrent = nonce === latestNonce;
  const { amount, recipient } = describePending(transaction, network, t);
  // People see places counted from 1, so index 0 reads as 1. The recipient and the hash can be
  // selected for copying, and the hash is shown in full.
  return (
    <Box
      className={cn(
        'gap-[8px] rounded-[16px] border bg-brand-safety-card-surface p-[14px]',
        isCurrent ? 'border-brand-primary-border' : 'border-transparent',
      )}
    >
      <Box className="flex-row flex-wrap items-center justify-between gap-x-[8px]">
        <Text className="font-semibold text-fg-primary">
          {t(isCurrent ? 'pendingTransactions.current' : 'pendingTransactions.queued', {
            index: index + 1,
          })}
        </Text>
        <Text size="sm" className="text-fg-secondary">{`Nonce ${nonce}`}</Text>
      </Box>
      <Numeric text={amount} weight="semibold" />
      <Text size="sm" selectable className="text-fg-secondary">
        {`${t('pendingTransactions.recipient')} ${recipient}`}
      </Text>
      <Text size="xs" selectable className="text-fg-muted">
        {hash}
      </Text>
      {isCurrent ? (
        <Box className="flex-row gap-[10px]">
          <AppButton
            className="flex-1"
            size="sm"
            text={t('pendingTransactions.accelerate')}
            disabled={disabled}
            onPress={() => onAction('accelerate')}
          />
          <AppButton
            className="flex-1"
            size="sm"
            variant="outline"
            intent="neutral"
            text={t('pendingTransactions.cancel')}
            disabled={disabled}
            onPress={() => onAction('cancel')}
          />
        </Box>
      ) : (
        <Text size="sm" className="text-fg-secondary">
          {t('pendingTransactions.waitPrevious')}
        </Text>
      )}
    </Box>
  );
}
