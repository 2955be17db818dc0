/*
 * Shows one token as a single scrolling list: its title, warning, holdings and buttons form the
 * header, its history the rows, and the state of the history the footer. One history object feeds
 * both rows and footer, so the two can't disagree. Opening the page also starts a fresh read of
 * the balance, apart from the list.
 */
import { FlashList } from '@shopify/flash-list';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { resolveTransferContractAddress } from '@/features/history/resolveTransferContractAddress';
import { TxDayLabel } from '@/features/history/TxDayLabel';
import { TxItem } from '@/features/history/TxItem';
import { RiskNotice } from '@/ui/cards/RiskNotice';
import { useT } from '@/ui/i18n/t';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { findWalletTokenForAccount } from '@/wallet/cache/tokenIndex';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import { useHoldings } from '../holdings/useHoldings';
import { TokenActions } from './TokenActions';
import { TokenHistoryEnd } from './TokenHistoryEnd';
import { TokenHoldings } from './TokenHoldings';
import { TokenTitle } from './TokenTitle';
import { useTokenBalanceRefresh } from './useTokenBalanceRefresh';
import { useTokenHistory } from './useTokenHistory';

interface TokenDetailProps {
  token: TokenRow;
  account: WalletAccountRow;
  /** Every row that stands for the account. */
  accountIds: readonly string[];
}

export function TokenDetail({ token, account, accountIds }: TokenDetailProps) {
  const insets = useSafeAreaInsets();
  const history = useTokenHistory(token, account);
  useTokenBalanceRefresh(token, account);
  // A row is either a string, which is a day, or a transaction object. The typeof test therefore
  // chooses the key, the component and the item type, and FlashList reuses views only within one
  // type, so a day label is never recycled as a transaction. A day is its own key and must occur
  // only once.
  return (
    <FlashList
      data={history.rows}
      keyExtractor={(row) => (typeof row === 'string' ? row : row.id)}
      getItemType={(row) => typeof row}
      renderItem={({ item }) =>
        typeof item === 'string' ? (
          <TxDayLabel day={item} />
        ) : (
          <TxItem tx={item} currentAddress={account.address} variant="token" />
        )
      }
      ListHeaderComponent={<Overview token={token} account={account} accountIds={accountIds} />}
      ListFooterComponent={<TokenHistoryEnd history={history} />}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        paddingHorizontal: 16,
        paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom),
      }}
    />
  );
}

function Overview({ token, account, accountIds }: TokenDetailProps) {
  const t = useT();
  // The holding may be filed under any of the account's rows, so all their ids are searched;
  // without a match the holdings below show zero.
  const holding = findWalletTokenForAccount(useHoldings(), token.id, accountIds);
  // Null for a native coin, which takes the address line and copy button from the title and the
  // market button from the actions.
  const contractAddress = token.is_native ? null : resolveTransferContractAddress(token);
  return (
    <Box className="gap-[24px] pt-[8px]">
      <TokenTitle token={token} contractAddress={contractAddress} />
      {token.ext.risky ? <RiskNotice text={t('token.riskyTokenDetailWarning')} /> : null}
      <TokenHoldings token={token} holding={holding} />
      <TokenActions token={token} account={account} contractAddress={contractAddress} />
      <Text accessibilityRole="header" className="font-semibold">
        {t('record.title')}
      </Text>
    </Box>
  );
}
