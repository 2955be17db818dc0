/*
 * Shows one wallet as a card whose header stays in view and whose accounts appear when it is
 * expanded. The card keeps no state: toggling and adding an account are passed up, and the parent
 * hands back what is open or busy.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { Box } from '@/ui/toolkit/Box';
import { ManagedAccountRow } from './ManagedAccountRow';
import type { WalletManagementGroup } from './selectWalletManagementGroups';
import { WalletGroupHeader } from './WalletGroupHeader';

interface WalletGroupProps {
  group: WalletManagementGroup;
  isExpanded: boolean;
  /**
   * Disables the add button but doesn't hide it. Whether there is a button at all depends on
   * `canAddAccount`, and a collapsed group shows none either way.
   */
  isAddingAccount: boolean;
  onToggle: () => void;
  onAddAccount: () => void;
}

export function WalletGroup(props: WalletGroupProps) {
  const { group, isExpanded, isAddingAccount, onToggle, onAddAccount } = props;
  const t = useT();
  return (
    <SettingsPageCard testID={`wallet-group-${group.wallet.id}`}>
      <WalletGroupHeader group={group} isExpanded={isExpanded} onToggle={onToggle} />
      {isExpanded ? (
        <Box className="px-[14px] pb-[12px]">
          {group.accounts.map((account) => (
            <ManagedAccountRow key={account.id} account={account} />
          ))}
          {group.canAddAccount ? (
            <AppButton
              testID={`add-account-${group.wallet.id}`}
              className="mt-[8px]"
              variant="outline"
              size="sm"
              text={t('wallet.addAccount')}
              disabled={isAddingAccount}
              onPress={onAddAccount}
            />
          ) : null}
        </Box>
      ) : null}
    </SettingsPageCard>
  );
}
