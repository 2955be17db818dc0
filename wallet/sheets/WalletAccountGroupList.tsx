/*
 * Turns a flat array of accounts into wallet headings, account rows and rows for adding an
 * account. The accounts are grouped first, then joined with the expanded state and flattened into
 * keyed rows, so the plain and the virtual list draw from the same data. `Row` picks a component
 * by the row's `kind`. Presses travel back up through `toggle` and the caller's callbacks.
 */
import '@/ui/i18n/messages/walletSession';
import { FlashList } from '@shopify/flash-list';
import CircleUserRound from 'lucide-react-native/icons/circle-user-round';
import Plus from 'lucide-react-native/icons/plus';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { isSameAccountAddress } from '@/wallet/format/isSameAccountAddress';
import { buildWalletAccountGroups } from './accountGroups';
import type { WalletAccountGroupItem } from './accountItems';
import { type AccountListRow, buildAccountListRows } from './accountListRows';
import { Divider } from './Divider';
import { useExpandedGroups } from './useExpandedGroups';
import { WalletAccountGroupAccountRow } from './WalletAccountGroupAccountRow';
import { WalletAccountGroupHeader } from './WalletAccountGroupHeader';

/**
 * Carries the wallet id and the address along with the account id, so a receiver needn't look the
 * account up.
 */
export type SelectAccount = (walletId: string, accountId: string, address: string) => void;

interface WalletAccountGroupListProps {
  accounts: readonly WalletAccountGroupItem[];
  selectedAccountId?: string;
  /** False while the sheet around it is closed: the next opening starts afresh. */
  isActive?: boolean;
  /** Scrolls by itself and draws only the rows in sight; otherwise the page around it scrolls. */
  isVirtual?: boolean;
  /**
   * Counts as true when left out; `Row` sets that default.
   */
  showSelectionIndicator?: boolean;
  /**
   * Compared by address rather than by id, so a matching account is marked as current in whichever
   * wallet it is found. Such a row can't be pressed.
   */
  currentAccountAddress?: string;
  onSelectAccount: SelectAccount;
  /**
   * Its presence alone sets `canAddAccounts`, from which the rows are built.
   */
  onAddAccount?: (walletId: string) => void;
}

/** All accounts under their wallets. */
export function WalletAccountGroupList(props: WalletAccountGroupListProps) {
  const { accounts, isActive = true, isVirtual = false, onAddAccount } = props;
  const groups = buildWalletAccountGroups(accounts, useT());
  // Has to run before the early return below: React needs the same hooks on each render, also when
  // the accounts go from none to some.
  const { isExpanded, toggle } = useExpandedGroups(
    groups.map(({ walletId }) => walletId),
    isActive,
  );
  if (groups.length === 0) return <WalletAccountGroupEmptyState />;
  const canAddAccounts = onAddAccount !== undefined;
  const rows = buildAccountListRows({ groups, isExpanded, canAddAccounts });
  // Passes the list's own props on to each row, so selection and callbacks reach it unchanged. The
  // `key` serves the plain array; FlashList takes its keys from `keyExtractor`.
  const draw = (row: AccountListRow) => <Row key={row.key} {...props} row={row} toggle={toggle} />;
  if (!isVirtual) return rows.map(draw);
  // `getItemType` keeps recycling within one kind, so the view of a heading isn't reused for an
  // account row with another layout.
  return (
    <FlashList
      data={rows}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      renderItem={({ item }) => draw(item)}
      showsVerticalScrollIndicator={false}
    />
  );
}

interface RowProps extends WalletAccountGroupListProps {
  row: AccountListRow;
  toggle: (walletId: string) => void;
}

function Row({ row, toggle, showSelectionIndicator = true, ...props }: RowProps) {
  if (row.kind === 'addAccount') {
    const { walletId } = row;
    return (
      <WalletAccountGroupAddAccountRow
        walletId={walletId}
        onPress={() => props.onAddAccount?.(walletId)}
      />
    );
  }
  if (row.kind === 'wallet') {
    // The line is drawn above a wallet, not below it, and the first one goes without, so lines lie
    // only between groups.
    const { group, isExpanded, isFirst } = row;
    return (
      <>
        {isFirst ? null : <Divider />}
        <WalletAccountGroupHeader
          group={group}
          isExpanded={isExpanded}
          onToggle={() => toggle(group.walletId)}
        />
      </>
    );
  }
  // Only an account row is left here, as the other two kinds have returned; TypeScript relies on
  // that order to allow `account`.
  const { account } = row;
  return (
    <WalletAccountGroupAccountRow
      account={account}
      isCurrent={isSameAccountAddress(account.address, props.currentAccountAddress)}
      isSelected={account.id === props.selectedAccountId}
      showSelectionIndicator={showSelectionIndicator}
      onSelect={() => props.onSelectAccount(account.wallet_id, account.id, account.address)}
    />
  );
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

/**
 * Stands in place of the whole list, including the rows for adding an account: those name a
 * wallet, and without groups there is none.
 */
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
