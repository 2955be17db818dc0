/*
 * Lists the wallets of the chosen type as groups that unfold to their accounts, and hosts the
 * sheets for adding a wallet or an account. Both sheets can be opened by the user or by route
 * parameters, so another page can link straight to either task. The sheets stand beside the page
 * shell and are driven by state kept here, not by the groups.
 */
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/walletManagement';
import '@/ui/i18n/messages/walletSession';
import '@/ui/i18n/messages/welcome';
import { useEffect, useState } from 'react';
import { WalletType } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { EmptyWallets } from '@/ui/placeholder/EmptyWallets';
import { HeaderTextButton } from '@/ui/rows/HeaderTextButton';
import { AddAccountActionSheet } from './add-account/AddAccountActionSheet';
import { useAddAccountSheet } from './add-account/useAddAccountSheet';
import { useRequestedAccount } from './add-account/useRequestedAccount';
import { AddWalletSheets, type AddWalletStep } from './add-wallet/AddWalletSheets';
import { useInitialWalletLoad } from './list/useInitialWalletLoad';
import { useWalletManagement } from './list/useWalletManagement';
import { WalletGroup } from './list/WalletGroup';
import { WalletTypeTabs } from './list/WalletTypeTabs';

/** All wallets with their accounts. Nothing here changes the selected one. */
export function WalletManagementScreen() {
  const t = useT();
  // Exactly '1' asks for the sheet; an absent parameter or another value, such as 'true', does
  // not.
  const isAddingWallet = useRouteText('addWallet') === '1';
  const { walletType, groups, selectType, isExpanded, toggle } = useWalletManagement();
  // One sheet serves all groups. A group passes its wallet id and next derivation index to `open`,
  // and `isAdding` goes back to every group, so an addition in one wallet is known to the others.
  const addAccountSheet = useAddAccountSheet();
  useRequestedAccount(useRouteText('addAccountWalletId'), groups, addAccountSheet.open);

  // Null means that no step is shown. The route decides the first value only: React ignores the
  // initial state on later renders, so a changed parameter doesn't reopen a sheet that was closed.
  const [addWalletStep, setAddWalletStep] = useState<AddWalletStep | null>(
    isAddingWallet ? 'intent' : null,
  );
  // `isLoading` also holds back the empty placeholder, which would otherwise claim that there are
  // no wallets before they have been read.
  const { isLoading, hasNoWallet } = useInitialWalletLoad();
  // Whether there are wallets may be known only after the first render, too late for the initial
  // state above. The effect depends on `hasNoWallet` alone, so closing the sheet doesn't bring it
  // back at once.
  useEffect(() => {
    if (hasNoWallet) setAddWalletStep('intent');
  }, [hasNoWallet]);

  return (
    <>
      <SecondPageShell
        title={t('config.walletManagement')}
        headerRight={() => (
          <HeaderTextButton
            label={t('config.addWallet')}
            onPress={() => setAddWalletStep('intent')}
          />
        )}
        topContent={<WalletTypeTabs selected={walletType} onSelect={selectType} />}
        contentContainerStyle={{ gap: 12 }}
      >
        {groups.map((group) => (
          <WalletGroup
            key={group.wallet.id}
            group={group}
            isExpanded={isExpanded(group.wallet.id)}
            isAddingAccount={addAccountSheet.isAdding}
            onToggle={() => toggle(group.wallet.id)}
            onAddAccount={() =>
              void addAccountSheet.open(group.wallet.id, group.nextDerivationIndex)
            }
          />
        ))}
        {groups.length === 0 && !isLoading ? (
          <EmptyWallets
            className="py-[64px]"
            text={t(
              walletType === WalletType.HD ? 'common.emptyMnemonic' : 'common.emptyPrivateKey',
            )}
          />
        ) : null}
      </SecondPageShell>
      <AddAccountActionSheet sheet={addAccountSheet} />
      <AddWalletSheets step={addWalletStep} onStep={setAddWalletStep} />
    </>
  );
}
