/*
 * Gives the sender's balance from two sources: the cached wallet token at once, then a reading by
 * loadTokenBalance, which takes over when it arrives. useAnswer ties a reading to its token and
 * account, so after either changes the cached figure serves again.
 */
import { devErrorBrief, devWarn } from '@/api/log/developmentLog';
import type { TokenBalance } from '@/wallet/balances/tokenBalance';
import { useTokenSendCachedWalletToken } from '../flow/sendSelectors';
import { loadTokenBalance } from '../gas/loadTokenBalance';
import { balanceFromCachedUiAmount } from '../rules/sendAmount';
import type { TransferDraft } from '../transferDraft';
import { useAnswer } from './useAnswer';

type Holding = Pick<TransferDraft, 'token' | 'fromAccount'>;

/** What the sender can spend: the stored balance, until the chain has told the present one. */
export function useSendBalance({ token, fromAccount }: Holding): TokenBalance | undefined {
  const cached = useTokenSendCachedWalletToken(fromAccount, token);
  const loaded = useAnswer({ token, fromAccount }, readBalance);
  return (
    loaded ?? (token ? balanceFromCachedUiAmount(cached?.ui_balance, token.decimals) : undefined)
  );
}

/**
 * Failure, a missing token and a missing account all resolve to undefined, which keeps the cached
 * balance in use.
 */
async function readBalance({ token, fromAccount }: Holding): Promise<TokenBalance | undefined> {
  if (!token || !fromAccount) return undefined;
  try {
    const load = await loadTokenBalance(token, fromAccount);
    return load.kind === 'loaded' ? load.balance : undefined;
  } catch (error) {
    devWarn('[send] refresh token balance', devErrorBrief(error));
    return undefined;
  }
}
