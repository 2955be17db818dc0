/*
 * Shows the amount that goes out, with token icon, symbol and, when there is one, its approximate
 * value. The minus sign is added only for display; sendAmount itself is left as it is.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import {
  TOKEN_SEND_AMOUNT_MINIMUM_FONT_SCALE,
  TOKEN_SEND_AMOUNT_SYMBOL_GAP,
  TOKEN_SEND_AMOUNT_TEXT_STYLE,
  TOKEN_SEND_FIAT_TEXT_STYLE,
  TOKEN_SEND_SYMBOL_TEXT_STYLE,
} from './amountTextStyles';
import { formatTransferConfirmationAmount } from './amountTexts';
import type { TokenSendController } from './useTokenSendScreenController';

/** What leaves the account. */
export function TransferAmountLine({ send }: { send: TokenSendController }) {
  // The value arrives as finished text. A leading ≈ and the spaces after it are cut, so "≈ $12.50"
  // is shown as "$12.50".
  const { transferToken, amountUsdApprox } = send;
  // The amount shrinks to stay on one line, down to the shared minimum scale, while the row may
  // wrap its parts.
  return (
    <Box
      className="flex-row flex-wrap items-center"
      style={{ columnGap: TOKEN_SEND_AMOUNT_SYMBOL_GAP }}
    >
      <TokenIcon
        network={send.network ?? undefined}
        address={transferToken?.address}
        size={34}
        showNetworkIcon
      />
      <Numeric
        text={`-${formatTransferConfirmationAmount(send.sendAmount)}`}
        weight="semibold"
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={TOKEN_SEND_AMOUNT_MINIMUM_FONT_SCALE}
        className="shrink"
        style={TOKEN_SEND_AMOUNT_TEXT_STYLE}
      />
      <Text className="text-brand-cancel-text" style={TOKEN_SEND_SYMBOL_TEXT_STYLE}>
        {transferToken?.symbol}
      </Text>
      {amountUsdApprox ? (
        <Text numberOfLines={1} className="text-fg-muted" style={TOKEN_SEND_FIAT_TEXT_STYLE}>
          {amountUsdApprox.replace(/^≈\s*/, '')}
        </Text>
      ) : null}
    </Box>
  );
}
