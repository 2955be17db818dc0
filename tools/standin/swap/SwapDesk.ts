/*
 * Answers swap questions with quotes held in memory, and turns a quote into call data for the
 * router. A body passes through readQuestion, the catalogue lookup and payout; the stored quote is
 * later fetched with find and handed to preview or instruct. Both work out the output again under
 * the current conditions, so a quote fixes the minimum and not the price. Quoted amounts are
 * integers in a token's smallest unit, carried as decimal strings and turned into bigint for the
 * arithmetic.
 */
import { randomUUID } from 'node:crypto';
import { type Address, encodeFunctionData, formatUnits, isAddress, parseAbi } from 'viem';
import { SWAP_ROUTER_ADDRESS, SWAP_ROUTER_FUNCTION } from '../chain/swapRouter';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { ApiCode, ApiRefusal, invalidRequest } from '../wallet-core/envelope';
import { type CatalogToken, convert, findCatalogToken } from './catalog';

/**
 * Both are in basis points. FEE is 50 of 10,000, the same share that preview writes as feeRate
 * '0.005', so the two have to change together.
 */
const FULL = 10_000n;
const FEE = 50n;

type Quote = {
  id: string;
  provider: 'bitget-wallet-x';
  chainId: number;
  walletAddress: string;
  srcToken: CatalogToken;
  dstToken: CatalogToken;
  amount: string;
  dstAmount: string;
  minDstAmount: string;
  slippageBps: number;
  quotedAt: string;
  expiresAt: string;
  gasEstimate: string;
  platformFeeBps: number;
  priceImpactBps: number;
  warnings: string[];
};

/** Quotes swaps and writes their transactions. */
export class SwapDesk {
  /**
   * Expired quotes stay in the map, which lets find answer 409 for them and 404 for an id it never
   * issued.
   */
  private readonly quotes = new Map<string, Quote>();
  /** The same question gets the same quote while it holds, unless a fresh one is asked for. */
  private readonly latest = new Map<string, Quote>();

  constructor(private readonly conditions: Conditions) {}

  quote(body: unknown): Quote {
    const { fresh, ...question } = readQuestion(body);
    // Leaving fresh out of the key means that a fresh quote also replaces the one that later plain
    // questions get. Lowercasing makes addresses that differ only in case the same question.
    const key = JSON.stringify(question).toLowerCase();
    const known = this.latest.get(key);
    if (known && !fresh && Date.parse(known.expiresAt) > this.conditions.now()) return known;

    const { chainId, walletAddress, src, dst, amount, slippageBps } = question;
    const srcToken = findCatalogToken(chainId, src);
    const dstToken = findCatalogToken(chainId, dst);
    if (!srcToken || !dstToken)
      throw new ApiRefusal(404, ApiCode.missing, 'SWAP_TOKEN_UNSUPPORTED');
    const dstAmount = this.payout(BigInt(amount), srcToken, dstToken);
    const now = this.conditions.now();
    // For a dstAmount of 995000 and a slippage of 100, the minimum is 995000 * 9900 / 10000 =
    // 985050.
    const quote: Quote = {
      id: randomUUID(),
      provider: 'bitget-wallet-x',
      chainId,
      walletAddress,
      srcToken,
      dstToken,
      amount,
      dstAmount: dstAmount.toString(),
      minDstAmount: ((dstAmount * (FULL - BigInt(slippageBps))) / FULL).toString(),
      slippageBps,
      quotedAt: new Date(now).toISOString(),
      expiresAt: new Date(now + this.conditions.swap.quoteLife * 1000).toISOString(),
      gasEstimate: '150000',
      platformFeeBps: Number(FEE),
      priceImpactBps: 12,
      warnings: [],
    };
    this.quotes.set(quote.id, quote);
    this.latest.set(key, quote);
    return quote;
  }

  find(quoteId: unknown): Quote {
    const quote = this.quotes.get(String(quoteId));
    if (!quote) throw new ApiRefusal(404, ApiCode.missing, 'SWAP_QUOTE_NOT_FOUND');
    if (Date.parse(quote.expiresAt) > this.conditions.now()) return quote;
    throw new ApiRefusal(409, 409, 'SWAP_QUOTE_EXPIRED');
  }

  /** What the quote's transaction will do. The price may have moved, but not below the minimum. */
  preview(quote: Quote, minimum: unknown = quote.minDstAmount) {
    const { id, chainId, srcToken, dstToken, platformFeeBps, expiresAt } = quote;
    const amount = BigInt(quote.amount);
    const output = this.payout(amount, srcToken, dstToken);
    // An output equal to the minimum still passes: against 985050, an output of 985050 goes
    // through and 985049 is refused.
    if (output < BigInt(String(minimum))) throw new ApiRefusal(409, 409, 'SWAP_TERMS_CHANGED');
    // The fee shown is never below one smallest unit: for an amount of 199, 199 * 50 / 10000
    // rounds down to 0 and becomes 1.
    return {
      quoteId: id,
      chainId,
      platformFeeBps,
      router: SWAP_ROUTER_ADDRESS,
      minAmount: String(minimum),
      outAmount: output.toString(),
      expiresAt,
      providerFee: {
        feeSymbol: srcToken.symbol,
        feeRate: '0.005',
        feeDueAmount: formatUnits((amount * FEE) / FULL || 1n, srcToken.decimals),
      },
    };
  }

  /** The preview with its transaction. */
  instruct(quote: Quote, minimum?: unknown) {
    const preview = this.preview(quote, minimum);
    const { srcToken, dstToken, amount, walletAddress } = quote;
    const recipient = this.conditions.swap.stranger || walletAddress;
    // readQuestion accepts a wallet address without testing its checksum, while viem refuses to
    // encode a mixed-case address whose checksum is wrong. Lowercase avoids that.
    const [source, destination, receiver] = [srcToken.address, dstToken.address, recipient].map(
      (address) => address.toLowerCase() as Address,
    ) as [Address, Address, Address];
    const { minAmount, outAmount } = preview;
    const data = encodeFunctionData({
      abi: parseAbi([SWAP_ROUTER_FUNCTION]),
      args: [source, destination, BigInt(amount), BigInt(minAmount), receiver, BigInt(outAmount)],
    });
    return { ...preview, value: srcToken.isNative ? amount : '0', data };
  }

  /**
   * Converts at market prices, then applies the price condition and the fee. Both are in basis
   * points, hence the division by FULL twice: a worth of 1000000 at price 10000 gives 1000000 *
   * 10000 * 9950 / 100000000 = 995000. A token without a price, or a result that rounds down to
   * zero, is refused as having no route.
   */
  private payout(amount: bigint, from: CatalogToken, to: CatalogToken): bigint {
    const worth = convert(amount, from, to);
    const price = BigInt(this.conditions.swap.price);
    const payout = ((worth ?? 0n) * price * (FULL - FEE)) / (FULL * FULL);
    if (payout === 0n) throw new ApiRefusal(404, ApiCode.missing, 'SWAP_NO_ROUTE');
    return payout;
  }
}

function readQuestion(body: unknown) {
  const { chainId, walletAddress, src, dst, amount, slippageBps, fresh } = isRecord(body)
    ? body
    : {};
  const isValid =
    Number.isInteger(chainId) &&
    [walletAddress, src, dst].every((item) => isAddress(String(item), { strict: false })) &&
    /^[1-9]\d*$/.test(String(amount)) &&
    Number.isInteger(slippageBps) &&
    (fresh === undefined || typeof fresh === 'boolean');
  if (!isValid) throw invalidRequest('SWAP_INVALID_INPUT');
  return {
    chainId: Number(chainId),
    walletAddress: String(walletAddress),
    src: String(src),
    dst: String(dst),
    amount: String(amount),
    slippageBps: Number(slippageBps),
    fresh: fresh === true,
  };
}
