import BigNumber from 'bignumber.js';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { TICKET_MARKET_PATH } from '../market/ticketMarketClient';
import { ticketAmount, ticketRecord, ticketTime } from '../ticketValues';
import type { TicketConversionIntent, TicketConversionKind } from './conversionIntent';

type TicketConversionMode =
  | 'submit'
  /** Asks what became of an earlier request, and changes nothing. */
  | 'read'
  /** What hasn't been executed never will be. */
  | 'close';

export interface TicketConversionReceipt {
  kind: TicketConversionKind;
  quantity: number;
  status: 'completed' | 'frozen' | 'credited' | 'canceled';
  /** What was paid for Tickets, or received for changing them. */
  pts: string;
  price: string;
  /** When it is done; null for what was cancelled. */
  at: string | null;
  /** Of a purchase. */
  deliveredQuantity?: number;
}

interface TicketConversionContext {
  baseUrl: string;
  accessToken: string;
  /** Throws once nobody waits for the outcome any more; a late answer is then dropped. */
  requireCurrent: () => void;
}

const BASIS = 't1_entitlement_v1';
const FLASH_COST = '1.03';
/** Of the price, for each Ticket. */
const COMPENSATIONS = { T2: '0.2', T3: '0.4' } as const;

/** Null when the service knows of no such request. */
async function requestTicketConversion(
  context: TicketConversionContext,
  intent: TicketConversionIntent,
  mode: TicketConversionMode,
): Promise<TicketConversionReceipt | null> {
  const path = intent.kind === 'flash' ? 'flash' : 'swap';
  const answer = await walletCoreRequest(TICKET_MARKET_PATH + path, {
    ...context,
    method: 'POST',
    body: {
      inventoryBasis: BASIS,
      idempotencyKey: intent.requestId,
      recoverOnly: mode === 'read',
      closeOnly: mode === 'close',
      ...(intent.kind === 'tier'
        ? { fromTier: intent.fromTier, ticketCount: intent.quantity }
        : { sourceToken: 'PTS', ticketQty: intent.quantity, maxPay: intent.maxPay }),
    },
  });
  return parseTicketConversionReceipt(answer, intent);
}

/** Such a request always has an outcome. */
export async function decideTicketConversion(
  context: TicketConversionContext,
  intent: TicketConversionIntent,
  mode: 'submit' | 'close',
): Promise<TicketConversionReceipt> {
  const receipt = await requestTicketConversion(context, intent, mode);
  if (!receipt) throw new Error('Missing Ticket conversion receipt');
  return receipt;
}

/** Finds out what became of a conversion; one that was never executed is given up. */
export async function recoverTicketConversion(
  context: TicketConversionContext,
  intent: TicketConversionIntent,
  requireFront: () => void,
): Promise<TicketConversionReceipt> {
  const known = await requestTicketConversion(context, intent, 'read');
  if (known) return known;
  requireFront();
  return decideTicketConversion(context, intent, 'close');
}

/** Lets only that outcome pass which the user has agreed to. */
export function parseTicketConversionReceipt(
  value: unknown,
  intent: TicketConversionIntent,
): TicketConversionReceipt | null {
  const answer = ticketRecord(value);
  if (answer.found === false) return null;
  const { kind, quantity } = intent;
  const isAnswer =
    answer.found === true &&
    answer.inventoryBasis === BASIS &&
    answer.requestId === intent.requestId &&
    answer.ticketCount === String(quantity) &&
    (intent.kind === 'flash' || answer.fromTier === intent.fromTier);
  if (!isAnswer) throw new Error('Ticket conversion response does not match request');
  if (answer.status === 'canceled') {
    return { kind, quantity, status: 'canceled', pts: '0', price: '0', at: null };
  }
  const price = ticketAmount(answer.price, true);
  const worth = BigNumber(price).times(quantity);
  return intent.kind === 'tier'
    ? { kind, quantity, price, ...parseChange(answer, worth.times(COMPENSATIONS[intent.fromTier])) }
    : { kind, quantity, price, ...parsePurchase(answer, intent, worth.times(FLASH_COST)) };
}

function parseChange(answer: Record<string, unknown>, compensation: BigNumber) {
  const pts = ticketAmount(answer.compensationPTS, true);
  if (!compensation.eq(pts)) throw new Error('Invalid Ticket compensation');
  return { status: 'completed', pts, at: ticketTime(answer.completedAt) } as const;
}

function parsePurchase(
  answer: Record<string, unknown>,
  { quantity, maxPay }: Extract<TicketConversionIntent, { kind: 'flash' }>,
  cost: BigNumber,
) {
  const { status } = answer;
  const pts = ticketAmount(answer.totalPay, true);
  if ((status !== 'frozen' && status !== 'credited') || !cost.eq(pts) || cost.gt(maxPay)) {
    throw new Error('Invalid Ticket flash payment');
  }
  const delivered = BigNumber(ticketAmount(answer.deliveredQuantity));
  const isComplete = delivered.eq(quantity);
  if (!delivered.isInteger() || delivered.gt(quantity) || isComplete !== (status === 'credited')) {
    throw new Error('Invalid Ticket delivery quantity');
  }
  return {
    status,
    pts,
    at: ticketTime(answer.creditAt),
    deliveredQuantity: delivered.toNumber(),
  } as const;
}
