import '@/ui/i18n/messages/walletSession';
import CircleUserRound from 'lucide-react-native/icons/circle-user-round';
import Plus from 'lucide-react-native/icons/plus';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { buildWalletAccountGroups, isSameAccountAddress } from './accountGroups';
import type { WalletAccountGroupItem } from './accountItems';
import { Divider } from './Divider';
import { useExpandedGroups } from './useExpandedGroups';
import { WalletAccountGroupAccountRow } from './WalletAccountGroupAccountRow';
import { WalletAccountGroupHeader } from './WalletAccountGroupHeader';

export type SelectAccount = (walletId: string, accountId: string, address: string) => void;

interface WalletAccountGroupListProps {
  accounts: readonly WalletAccountGroupItem[];
  selectedAccountId?: string;
  /** False while the sheet around it is closed: the next opening starts afresh. */
  isActive?: boolean;
  showSelectionIndicator?: boolean;
  currentAccountAddress?: string;
  onSelectAccount: SelectAccount;
  onAddAccount?: (walletId: string) => void;
}

/** All accounts under their wallets. It brings no scroll area of its own. */
export function WalletAccountGroupList(props: WalletAccountGroupListProps) {
  const { accounts, selectedAccountId, isActive = true, onSelectAccount, onAddAccount } = props;
  const { showSelectionIndicator = true, currentAccountAddress } = props;
  const groups = buildWalletAccountGroups(accounts, useT());
  const { isExpanded, toggle } = useExpandedGroups(
    groups.map(({ walletId }) => walletId),
    isActive,
  );
  if (groups.length === 0) return <WalletAccountGroupEmptyState />;
  return groups.map((group, index) => (
    <Box key={group.walletId} testID={`wallet-account-group-${group.walletId}`} className="w-full">
      <WalletAccountGroupHeader
        group={group}
        isExpanded={isExpanded(group.walletId)}
        onToggle={() => toggle(group.walletId)}
      />
      {isExpanded(group.walletId) ? (
        <>
          {group.accounts.map((account) => (
            <WalletAccountGroupAccountRow
              key={account.id}
              account={account}
              isCurrent={isSameAccountAddress(account.address, currentAccountAddress)}
              isSelected={account.id === selectedAccountId}
              showSelectionIndicator={showSelectionIndicator}
              onSelect={() => onSelectAccount(account.wallet_id, account.id, account.address)}
            />
          ))}
          {group.canAddAccount && onAddAccount ? (
            <WalletAccountGroupAddAccountRow
              walletId={group.walletId}
              onPress={() => onAddAccount(group.walletId)}
            />
          ) : null}
        </>
      ) : null}
      {index < groups.length - 1 ? <Divider /> : null}
    </Box>
  ));
}

function WalletAccountGroupAddAccountRow(props: { walletId: string; onPress: () => void }) {
  const t = useT();
  return (
    <Pressable
      testID={`add-account-action-${props.walletId}`}
      onPress={props.onPress}
      className="min-h-[56px] flex-row items-center gap-[12px] px-[18px] py-[8px] active:opacity-70"
    >
      <Box className="h-[40px] w-[40px] items-center justify-center rounded-[12px] bg-brand-action-surface">
        <Icon as={Plus} className="text-brand-primary-border" />
      </Box>
      <Text className="flex-1 text-[15px] font-medium text-fg-primary">
        {t('wallet.addAccount')}
      </Text>
    </Pressable>
  );
}

function WalletAccountGroupEmptyState() {
  const t = useT();
  return (
    <Box className="w-full items-center justify-center gap-[12px] px-[24px] py-[48px]">
      <Icon as={CircleUserRound} size={48} strokeWidth={1.5} className="text-fg-muted" />
      <Text className="text-center text-[15px] text-fg-secondary">
        {t('wallet.noAccountsAvailable')}
      </Text>
    </Box>
  );
}
