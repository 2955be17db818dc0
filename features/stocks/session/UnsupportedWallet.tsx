import { useT } from '@/ui/i18n/t';
import { StockNotice } from './StockNotice';

/** Watch-only wallets, and accounts on chains that the stock service doesn't know. */
export function UnsupportedWallet({ onExit }: { onExit: () => void }) {
  const t = useT();
  return (
    <StockNotice
      title={t('pelvastra.walletUnsupportedTitle')}
      text={t('pelvastra.walletUnsupported')}
      onExit={onExit}
    />
  );
}
