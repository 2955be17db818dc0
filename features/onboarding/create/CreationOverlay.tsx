/*
 * Covers the screen with a spinner and an explanation while a wallet is created or imported. It
 * keeps no state: the texts follow from the creation passed in.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { WalletCreation } from './walletRequest';

/** Takes every touch and every way back while the wallet is being made. */
export function CreationOverlay({ creation }: { creation: WalletCreation }) {
  const t = useT();
  // The action is looked at before the count: a creation gets its own hint whatever the count, an
  // import of 4 accounts mentions the 4, and an import of 1 gets the general import hint.
  const { action, accountCount } = creation;
  return (
    <Layer name="dialog">
      <Box
        accessibilityViewIsModal
        accessibilityLiveRegion="polite"
        className="absolute inset-0 items-center justify-center gap-[16px] bg-brand-page-bg/95 p-[32px]"
      >
        <Spinner size="large" />
        <Text accessibilityRole="header" className="text-center font-semibold">
          {action === 'create'
            ? t('wallet.creatingWalletHint')
            : accountCount > 1
              ? t('wallet.importingWalletDerivingAccounts', { count: accountCount })
              : t('wallet.importingWalletHint')}
        </Text>
        <Text size="sm" className="text-center text-fg-secondary">
          {t('wallet.walletCreationStayOnPageHint')}
        </Text>
      </Box>
    </Layer>
  );
}
