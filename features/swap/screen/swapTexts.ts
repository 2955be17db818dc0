/*
 * Turns parts of the swap controller's state into the short texts of the screen. Each describing
 * function takes just the fields that it reads, so plain objects will do in a test. Amounts stay
 * bigint base units until a formatter scales them by the token's decimals. Where there is no rate
 * or minimum to show, the text is a dash.
 */
import { formatUnits } from 'viem';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { formatSwapAmount } from '../rules/formatSwapAmount';
import { formatSwapUnitRate } from '../rules/formatSwapUnitRate';
import { PartialAllowance } from '../rules/PartialAllowance';
import type { SwapToken } from '../service/swapRecords';
import type { NativeSwapController } from '../state/nativeSwapController';
import { swapErrorKey } from '../state/swapErrorKey';
import type { SwapMessageKey } from '../state/swapMessageKeys';

export const NOTHING = '—';

type TokenText = Pick<SwapToken, 'decimals' | 'symbol'>;

export function describeAmount(units: bigint, { decimals, symbol }: TokenText, language: string) {
  return `${formatSwapAmount(units, decimals, language)} ${symbol}`;
}

/** What the quote promises; an expired one promises nothing. */
export function describeMinimum(
  { quote, expired }: Pick<NativeSwapController, 'quote' | 'expired'>,
  language: string,
): string {
  if (!quote || expired) return NOTHING;
  return describeAmount(BigInt(quote.minDstAmount), quote.dstToken, language);
}

type Rated = Pick<
  NativeSwapController,
  'quote' | 'expired' | 'reference' | 'srcToken' | 'dstToken'
>;

/** "1 BNB ≈ 600 USDT", always in the selected direction. */
export function describeRate(swap: Rated, language: string): string {
  const { quote, expired, reference, srcToken, dstToken } = swap;
  // A live quote wins over the reference; an expired one is passed over even when no reference
  // exists.
  const source = quote && !expired ? quote : reference;
  if (!source || !srcToken || !dstToken) return NOTHING;
  const paid = { units: BigInt(source.amount), decimals: source.srcToken.decimals };
  const received = { units: BigInt(source.dstAmount), decimals: source.dstToken.decimals };
  // The source may have been read for the reversed pair. Only its paying token is compared, so one
  // that differs from the selected paying token counts as reversed.
  const isSameDirection = isSameHex(source.srcToken.address, srcToken.address);
  // The selected paying token has to be the base. With a coin selected and a source of 1 token for
  // 0.0005 coins, the base is 0.0005 coins and the counter 1 token, which gives 2,000 tokens per
  // coin.
  const [base, counter] = isSameDirection ? [paid, received] : [received, paid];
  const rate = formatSwapUnitRate(
    base.units,
    base.decimals,
    counter.units,
    counter.decimals,
    language,
  );
  return rate === null ? NOTHING : `1 ${srcToken.symbol} ≈ ${rate} ${dstToken.symbol}`;
}

/** An expired quote is told by its own line, not as an error. */
export function findRequestError({
  requestError,
  execution,
}: Pick<NativeSwapController, 'requestError' | 'execution'>): SwapMessageKey | null {
  // A request error goes first; the execution error counts only without one.
  if (requestError || !execution.error) return requestError;
  const key = swapErrorKey(execution.error);
  return key === 'expired' ? null : key;
}

/** To the last digit: only a swap of all of it makes room for a new approval. */
export function describeAllowance({
  execution: { error },
  srcToken,
}: Pick<NativeSwapController, 'execution' | 'srcToken'>): string {
  // Any other error gives an empty text, not the dash.
  if (!(error instanceof PartialAllowance) || !srcToken) return '';
  return `${formatUnits(error.allowance, srcToken.decimals)} ${srcToken.symbol}`;
}

/** "01:05". */
export function formatCountdown(seconds: number): string {
  // Padding never cuts: 6000 seconds read "100:00". Whole seconds from zero up are expected, as a
  // fraction would show in the text.
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}
