/*
 * Turns an unknown answer into TicketHoldings or throws. parseTicketHoldings checks the frame, has
 * parseTier check each tier against the known one at the same position, and compares the sum with
 * the revealed count. Counts stay decimal strings and are compared as BigInt, since they may
 * exceed what a number holds exactly.
 */
import { isRecord } from '@/api/isRecord';
import { ticketRecord } from './ticketValues';

/**
 * The order matters: an answer has to list its tiers just like this, with the rates written the
 * same way.
 */
const TIERS = [
  { tier: 'T1', baseDailyRate: '0.005' },
  { tier: 'T2', baseDailyRate: '0.006' },
  { tier: 'T3', baseDailyRate: '0.007' },
] as const;

/** The inventory by which Tickets can be traded. */
const TRADING_BASIS = 't1_entitlement_v1';
/**
 * The largest signed 64-bit integer.
 */
const MAX_COUNT = 9223372036854775807n;
/**
 * Limits available and frozen together, per tier.
 */
const MAX_INVENTORY = 30_000n;

export interface TicketHoldingTier {
  tier: (typeof TIERS)[number]['tier'];
  baseDailyRate: (typeof TIERS)[number]['baseDailyRate'];
  heldQuantity: string;
  /** Null while the answer carries no trading inventory. */
  availableQuantity: string | null;
  frozenQuantity: string | null;
  averageCost: null;
  currentPrice: null;
  marketValue: null;
}

export interface TicketHoldings {
  basis: 'revealed_entitlements';
  /**
   * Left out altogether, not set to undefined, when the answer has no trading inventory.
   */
  inventoryBasis?: typeof TRADING_BASIS;
  quantityUnit: 'ticket';
  revealedQuantity: string;
  sealedQuantity: string;
  tradingEnabled: boolean;
  tiers: TicketHoldingTier[];
}

export function parseTicketHoldings(value: unknown): TicketHoldings {
  const record = ticketRecord(value);
  const { inventoryBasis, tradingEnabled, tiers } = record;
  // An answer may lack the inventory basis, but then trading has to be off. Any other basis is
  // refused.
  const hasInventory = inventoryBasis === TRADING_BASIS;
  if (
    record.basis !== 'revealed_entitlements' ||
    record.quantityUnit !== 'ticket' ||
    typeof tradingEnabled !== 'boolean' ||
    (tradingEnabled && !hasInventory) ||
    !(inventoryBasis === undefined || hasInventory) ||
    !Array.isArray(tiers) ||
    tiers.length !== TIERS.length
  ) {
    throw new Error('Invalid Ticket holdings basis');
  }
  const parsedTiers = TIERS.map((known, index) => parseTier(tiers[index], known, hasInventory));
  const revealedQuantity = wholeCount(record.revealedQuantity);
  const held = parsedTiers.reduce((sum, { heldQuantity }) => sum + BigInt(heldQuantity), 0n);
  if (held !== BigInt(revealedQuantity)) throw new Error('Invalid Ticket holdings total');
  return {
    basis: 'revealed_entitlements',
    ...(hasInventory ? { inventoryBasis: TRADING_BASIS } : {}),
    quantityUnit: 'ticket',
    revealedQuantity,
    sealedQuantity: wholeCount(record.sealedQuantity),
    tradingEnabled,
    tiers: parsedTiers,
  };
}

function parseTier(
  value: unknown,
  known: (typeof TIERS)[number],
  hasInventory: boolean,
): TicketHoldingTier {
  // What isn't a record becomes an empty one and fails below with the same message as an unknown
  // tier.
  const record = isRecord(value) ? value : {};
  const isKnown = record.tier === known.tier && record.baseDailyRate === known.baseDailyRate;
  const prices = [record.averageCost, record.currentPrice, record.marketValue];
  if (!isKnown || prices.some((price) => price !== null)) {
    throw new Error('Invalid Ticket holdings tier');
  }
  const heldQuantity = wholeCount(record.heldQuantity);
  const inventory = hasInventory
    ? parseInventory(record, known.tier, heldQuantity)
    : requireNoInventory(record);
  return {
    ...known,
    heldQuantity,
    ...inventory,
    averageCost: null,
    currentPrice: null,
    marketValue: null,
  };
}

function parseInventory(record: Record<string, unknown>, tier: string, heldQuantity: string) {
  const availableQuantity = wholeCount(record.availableQuantity);
  const frozenQuantity = wholeCount(record.frozenQuantity);
  const total = BigInt(availableQuantity) + BigInt(frozenQuantity);
  // Tiers other than T1 may report an inventory, but only one of zero.
  const isTradable = tier === 'T1' || total === 0n;
  // With 3 held, 2 available and 1 frozen pass; 2 and 2 make 4 and are refused. The sum may be
  // less than what is held.
  if (total > BigInt(heldQuantity) || total > MAX_INVENTORY || !isTradable) {
    throw new Error('Invalid Ticket source inventory');
  }
  return { availableQuantity, frozenQuantity };
}

function requireNoInventory({ availableQuantity, frozenQuantity }: Record<string, unknown>) {
  // Both have to be there as null: a missing field is undefined and is refused.
  if (availableQuantity !== null || frozenQuantity !== null) {
    throw new Error('Invalid Ticket source inventory');
  }
  return { availableQuantity, frozenQuantity };
}

function wholeCount(value: unknown): string {
  // Takes "0" and "12", but no number, sign, fraction or leading zero as in "007". Nineteen digits
  // can still exceed MAX_COUNT, hence the second check, which runs only on text that BigInt can
  // read.
  const isCount = typeof value === 'string' && /^(?:0|[1-9]\d{0,18})$/.test(value);
  if (!isCount || BigInt(value) > MAX_COUNT) throw new Error('Invalid whole Ticket count');
  return value;
}
