/*
 * Shows the nonce, the highest fee and two warnings that belong to a quote. It can be rendered
 * before there is a quote: nonce and fee then read as a dash and the symbol is left blank, while
 * both warnings stay visible.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';

/** What a replacement costs at most, and what can come of it. */
export function RecoveryTerms({ quote }: { quote: EvmRecoveryQuote | null }) {
  const t = useT();
  return (
    <>
      <Text size="sm" className="text-fg-primary">{`Nonce ${quote?.nonce ?? '—'}`}</Text>
      <Text size="sm" className="font-medium text-fg-primary">
        {t('pendingTransactions.maximumFee', {
          fee: quote?.estimatedFee ?? '—',
          symbol: quote?.nativeSymbol ?? '',
        })}
      </Text>
      <Text size="sm" className="text-fg-secondary">
        {t('pendingTransactions.nextWarning')}
      </Text>
      <Text size="sm" className="text-fg-secondary">
        {t('pendingTransactions.raceWarning')}
      </Text>
    </>
  );
}
