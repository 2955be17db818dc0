/*
 * Finds the token named in the route among the session's tokens and hands it, with the selected
 * account, to `TokenDetail`. If the tokens are there but the id isn't among them, the screen is
 * left.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/records';
import '@/ui/i18n/messages/tokens';
import { Stack } from 'expo-router';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { withoutTitle } from '@/ui/page/withoutTitle';
import { Box } from '@/ui/toolkit/Box';
import { useWalletSessionTokens } from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { TokenDetail } from './detail/TokenDetail';

/** One token of the selected account: what it holds, what it can do with it, what it did. */
export function TokenDetailScreen() {
  const tokenId = useRouteText('tokenId');
  const tokens = useWalletSessionTokens();
  const token = tokens.find(({ id }) => id === tokenId);
  const { selectedAccount, selectedAccountIds } = useSelectedAccount();
  // An empty list is taken as not loaded yet. Without this, opening the screen before the tokens
  // arrive would count as an unknown id and lead away at once.
  const isLoading = tokens.length === 0;
  useLeaveWithout(token || isLoading);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen options={withoutTitle} />
      {token && selectedAccount ? (
        <TokenDetail token={token} account={selectedAccount} accountIds={selectedAccountIds} />
      ) : null}
    </Box>
  );
}
