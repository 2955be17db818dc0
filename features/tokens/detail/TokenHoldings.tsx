/*
 * Shows a balance with its value in dollars beneath, both masked by the same stored setting.
 * Without a holding, the balance reads as zero and the value stays empty.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { formatCurrency, formatNumber } from '@/ui/format/numbers';
import { Box } from '@/ui/toolkit/Box';
import { calcWalletTokenInUSD } from '@/wallet/cache/tokenValuation';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { useAppStore } from '@/wallet/store/appStore';
import { hasTokenDetailQuote } from './tokenDetail';

const BALANCE_DIGITS = 9;
const NO_PRICE = '--';

interface TokenHoldingsProps {
  token: TokenRow;
  holding?: WalletTokenRow;
}

/** How much of the token the account holds, and what that is worth. */
export function TokenHoldings({ token, holding }: TokenHoldingsProps) {
  const hidden = useAppStore((state) => state.hideBalance);
  return (
    <Box className="items-center gap-[4px]">
      <Numeric
        testID="token-balance"
        weight="bold"
        hidden={hidden}
        numberOfLines={1}
        adjustsFontSizeToFit
        className="text-center text-3xl"
        text={formatNumber(holding?.ui_balance || '0', BALANCE_DIGITS)}
      />
      <Numeric
        testID="token-value"
        hidden={hidden}
        className="text-center text-fg-secondary"
        text={holding ? formatValue(token, holding) : ''}
      />
    </Box>
  );
}

/**
 * Three outcomes are kept apart: a BSC core token without a quote gives "--", another token
 * without a price still gets a formatted amount, and a missing holding never comes here, since the
 * caller shows an empty text for it.
 */
function formatValue(token: TokenRow, holding: WalletTokenRow): string {
  return hasTokenDetailQuote(token)
    ? formatCurrency(calcWalletTokenInUSD(holding, [token]))
    : NO_PRICE;
}
