/*
 * Shows the progress and one entry per wallet, with the password card in place of the row for the
 * wallet whose turn it is. It keeps no state: choosing a row, upgrading and skipping all change
 * the wizard, which then decides what is drawn here. The reuse offer and its result appear while
 * the wizard has something to say about them.
 */
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { UpgradePage } from '../page/UpgradePage';
import { ActiveWalletCard } from './ActiveWalletCard';
import { ReuseOffer } from './ReuseOffer';
import type { SecurityUpgradeWizard } from './useSecurityUpgradeWizard';
import { useWalletLabel } from './useWalletLabel';
import { WalletRow } from './WalletRow';

export function WalletListStep({ wizard }: { wizard: SecurityUpgradeWizard }) {
  const t = useT();
  const labelOf = useWalletLabel();
  return (
    <UpgradePage
      title={t('wallet.upgradeWizardProgress', {
        done: wizard.doneCount,
        total: wizard.totalCount,
      })}
      text={t('wallet.upgradeWizardListIntro')}
    >
      {wizard.reusePassword ? <ReuseOffer wizard={wizard} /> : null}
      <Box className="gap-[8px]">
        {wizard.pendingWallets.map((wallet) => {
          // The id is also the key, so when the turn passes to another wallet a fresh card is
          // mounted and no typed password is carried over.
          const { walletId } = wallet;
          // A wallet has no entry until something has happened to it, so a missing one means that
          // it still waits.
          const status = wizard.statuses[walletId] ?? 'pending';
          // A finished wallet is drawn as a row even while it is the active one, so it can't ask
          // for its password again.
          return walletId === wizard.activeWalletId && status !== 'done' ? (
            <ActiveWalletCard
              key={walletId}
              wallet={wallet}
              name={labelOf(wallet)}
              wizard={wizard}
            />
          ) : (
            <WalletRow
              key={walletId}
              name={labelOf(wallet)}
              status={status}
              disabled={wizard.isBusy}
              onPress={() => wizard.selectWallet(walletId)}
            />
          );
        })}
      </Box>
      <Text size="sm" className="text-fg-muted">
        {t('wallet.upgradeWizardSkipHint')}
      </Text>
      <MessageModal
        title={t('wallet.upgradeSecuritySuccess')}
        message={wizard.reuseResultMessage}
        isOpen={wizard.reuseResultMessage !== ''}
        onClose={wizard.clearReuseResult}
      />
    </UpgradePage>
  );
}
