/*
 * Turns the texts of an order draft, a market snapshot and the balances into figures, and names
 * the first reason why the order can't be reviewed. Texts are read into BigNumbers or null, a unit
 * cost with the fee in it leads to the most that can be bought and to the budget, and `findIssue`
 * goes through the results in a fixed order. A missing input leaves its dependent figures null
 * instead of throwing.
 */
import BigNumber from 'bignumber.js';
import type { TicketOrderAnalysis, TicketOrderDraft, TicketOrderIssue } from '../shared/orderDraft';
import type { TicketSnapshot } from '../ticketSnapshot';
import { PRICE_DECIMALS, readDecimal, readPrice, readWholeNumber } from './orderFigures';

const MAX_QUANTITY = 30_000;
/** 3 % of what is bought or sold. */
const FEE_RATE = '0.03';
/**
 * One plus the fee rate; the two must change together, or budget and total of a limit buy would
 * differ.
 */
const UNIT_COST_FACTOR = '1.03';
const USDT_DECIMALS = 18;

export interface TicketOrderAnalysisInput {
  draft: TicketOrderDraft;
  market: TicketSnapshot | undefined;
  /** What the account can spend; null while that isn't known. */
  usdtAvailable: string | null;
  t1Available: string | null;
  /** The agreement in force, and the one that the user has accepted. */
  agreementVersion: string | null;
  acceptedAgreementVersion: string | null;
}

/** Every figure that an order screen shows, and the first thing that keeps the order back. */
export function analyzeTicketOrder(input: TicketOrderAnalysisInput): TicketOrderAnalysis {
  const { draft } = input;
  const isBuy = draft.side === 'buy';
  const price = readPrice(draft.price);
  const quantity = readQuantity(draft.quantity);
  const market = readMarket(input.market, draft);
  const isOutsideBand = price !== null && isOutside(price, market);

  // A limit outside the band gives no reference price, so a buy then shows neither a maximum nor a
  // budget.
  const reference =
    draft.type === 'limit' ? (isOutsideBand ? null : price) : readMarketPrice(market, quantity);
  const unitCost = reference?.times(UNIT_COST_FACTOR);
  const available = isBuy
    ? readDecimal(input.usdtAvailable, USDT_DECIMALS)
    : readWholeNumber(input.t1Available);
  // Whole units only: with 100 to spend and 1.545 a unit, `idiv` gives 64. A sale needs no price
  // here.
  const affordable = isBuy ? unitCost && available?.idiv(unitCost) : available;
  const maxQuantity =
    market.isUsable && affordable ? BigNumber.min(affordable, MAX_QUANTITY) : null;

  // Only a limit order has a notional, fee and total; a market order's price isn't fixed, so a buy
  // shows just a budget.
  const notional = draft.type === 'limit' && price && quantity ? price.times(quantity) : null;
  const fee = notional?.times(FEE_RATE);
  const total = fee && (isBuy ? notional?.plus(fee) : notional?.minus(fee));
  const budget = isBuy && quantity ? unitCost?.times(quantity) : null;

  // The order decides which message the user sees. The draft's own faults come first, then the
  // market, the balance and last the agreement.
  const findIssue = (): TicketOrderIssue | null => {
    if (draft.type === 'limit' && !price) return 'invalidPrice';
    if (!quantity || quantity.gt(MAX_QUANTITY)) return 'invalidQuantity';
    if (!market.isUsable) return 'marketUnavailable';
    if (draft.type === 'limit' && isOutsideBand) return 'outsideBand';
    if (input.market?.session !== 'open') return 'marketClosed';
    // A balance of zero is still a BigNumber and thus truthy, so it passes here and ends as
    // 'insufficientBalance'.
    if (!available || !maxQuantity) return 'balanceUnavailable';
    if (quantity.gt(maxQuantity)) return 'insufficientBalance';
    if (!input.agreementVersion?.trim()) return 'agreementUnavailable';
    if (input.acceptedAgreementVersion !== input.agreementVersion) return 'agreementRequired';
    return null;
  };
  const issue = findIssue();
  return {
    price: price?.toFixed(PRICE_DECIMALS) ?? null,
    quantity: toText(quantity),
    maxQuantity: toText(maxQuantity),
    notional: toText(notional),
    fee: toText(fee),
    total: toText(total),
    budget: toText(budget),
    issue,
    canReview: issue === null,
  };
}

interface MarketFigures {
  lower: BigNumber | null;
  upper: BigNumber | null;
  bestAsk: BigNumber | null;
  bestAskQuantity: BigNumber | null;
  isUsable: boolean;
}

function readMarket(
  market: TicketSnapshot | undefined,
  { side, type }: TicketOrderDraft,
): MarketFigures {
  const lower = readPrice(market?.quote?.lowerLimit);
  const upper = readPrice(market?.quote?.upperLimit);
  const firstAsk = market?.book?.asks[0];
  const bestAsk = readPrice(firstAsk?.price);
  // A band whose lower limit lies above its upper one counts as no band.
  const hasBand = lower !== null && upper !== null && lower.lte(upper);
  // Only a market buy takes its price from the asks, so an empty book stops nothing else.
  const needsAsk = type === 'market' && side === 'buy';
  return {
    lower,
    upper,
    bestAsk,
    bestAskQuantity: readDecimal(firstAsk?.quantity, 1),
    isUsable: hasBand && (bestAsk !== null || !needsAsk),
  };
}

function isOutside(price: BigNumber, { lower, upper }: MarketFigures): boolean {
  // Without a band nothing is outside; the missing band is reported as 'marketUnavailable'
  // instead.
  return lower !== null && upper !== null && (price.lt(lower) || price.gt(upper));
}

/** The best ask where it suffices for all, else the worst price that the band allows. */
function readMarketPrice(market: MarketFigures, quantity: BigNumber | null): BigNumber | null {
  const { bestAsk, bestAskQuantity, upper } = market;
  if (!bestAsk) return null;
  // With no quantity yet, the upper limit counts too, so the maximum shown is the cautious one.
  return quantity && bestAskQuantity?.gte(quantity) ? bestAsk : upper;
}

function readQuantity(text: string): BigNumber | null {
  const quantity = readWholeNumber(text);
  // Zero is treated like unreadable text, and both end as 'invalidQuantity'.
  return quantity?.isZero() ? null : quantity;
}

function toText(figure: BigNumber | null | undefined): string | null {
  // `toFixed` without an argument keeps all decimals and never writes an exponent.
  return figure?.toFixed() ?? null;
}
