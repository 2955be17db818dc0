import BigNumber from 'bignumber.js';
import { ticketId, ticketRecord, ticketTime } from '../ticketValues';

const ASSETS = ['ticket', 'pts', 'cash', 'usdt', 'rwa'] as const;
const PAGE_SIZE = 20;
const LAST_PAGE = 1_000_000;
const MAX_KIND_LENGTH = 96;
const CHANGE = /^-?(?:0|[1-9]\d*)(?:\.\d+)?$/;
const INVALID = 'Invalid Ticket asset movement';
const LEGACY_KIND = 'tessamund_principal_ticket';

export type TicketActivityAsset = (typeof ASSETS)[number];

/** One movement of a balance. */
export interface TicketAssetMovement {
  id: string;
  kind: string;
  /** A decimal with its sign, never zero. */
  change: string;
  createdAt: string;
  /** Tickets were once counted in fractions. */
  quantityBasis?: 'whole_ticket' | 'legacy_ticket_balance';
}

export interface TicketAssetActivitiesPage {
  asset: TicketActivityAsset;
  page: number;
  nextPage: number | null;
  items: TicketAssetMovement[];
}

export function parseTicketAssetActivities(
  value: unknown,
  asset: TicketActivityAsset,
  page: number,
): TicketAssetActivitiesPage {
  const answer = ticketRecord(value);
  const { items, nextPage } = answer;
  const isValid =
    ASSETS.includes(asset) &&
    answer.asset === asset &&
    answer.page === page &&
    Number.isInteger(page) &&
    page >= 1 &&
    page <= LAST_PAGE &&
    Array.isArray(items) &&
    items.length <= PAGE_SIZE &&
    (nextPage === null || (nextPage === page + 1 && items.length === PAGE_SIZE));
  if (!isValid) throw new Error('Invalid Ticket asset activities');
  return { asset, page, nextPage, items: items.map((item) => parseMovement(item, asset)) };
}

function parseMovement(value: unknown, asset: TicketActivityAsset): TicketAssetMovement {
  const movement = ticketRecord(value);
  const { kind, change } = movement;
  const id = ticketId(movement.id, INVALID);
  const isValid =
    typeof kind === 'string' &&
    kind !== '' &&
    kind.length <= MAX_KIND_LENGTH &&
    typeof change === 'string' &&
    CHANGE.test(change) &&
    /[1-9]/.test(change);
  if (!isValid) throw new Error(INVALID);
  const basis = asset === 'ticket' ? parseBasis(movement.quantityBasis, kind, change) : {};
  return { id, kind, change, createdAt: ticketTime(movement.createdAt), ...basis };
}

/** Only balances from before whole Tickets have fractions. */
function parseBasis(
  quantityBasis: unknown,
  kind: string,
  change: string,
): Pick<TicketAssetMovement, 'quantityBasis'> {
  const isWhole = BigNumber(change).isInteger();
  if (quantityBasis === 'legacy_ticket_balance' && !isWhole && kind === LEGACY_KIND) {
    return { quantityBasis };
  }
  if (quantityBasis === 'whole_ticket' && isWhole) return { quantityBasis };
  if (quantityBasis === undefined && isWhole) return {};
  throw new Error(INVALID);
}
