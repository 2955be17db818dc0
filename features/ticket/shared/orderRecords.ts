export type TicketSide = 'buy' | 'sell';
export type TicketOrderType = 'limit' | 'market';
export type TicketOrderStatus =
  'open' | 'partial' | 'filled' | 'canceled' | 'expired' | 'rejected' | 'suspended';

/** Whole T1 Tickets, or the decimal units of older records; null for records that don't tell. */
export type TicketInventoryBasis = 't1_entitlement_v1' | 'legacy_standard_shares' | null;

interface TicketRecord {
  inventoryBasis: TicketInventoryBasis;
  /** The number of the order or trade. */
  id: string;
  /** A UTC time, as in "2026-05-06T08:00:00Z". */
  time: string;
  side: TicketSide;
  type: TicketOrderType;
  /** Amounts are decimal strings, just as the server wrote them. */
  quantity: string;
}

export interface TicketOrder extends TicketRecord {
  /** A market order may run as a limit order. */
  requestedType: TicketOrderType;
  /** The market will take the order up again. */
  resumePending: boolean;
  /** The budget of a market buy. */
  maxPay: string | null;
  agreementRef: string | null;
  /** Null only for a market order. */
  price: string | null;
  filledQuantity: string;
  remainingQuantity: string;
  status: TicketOrderStatus;
  canCancel: boolean;
}

export interface TicketTrade extends TicketRecord {
  price: string;
  /** In USDT, like the fee. */
  amount: string;
  fee: string | null;
}

export interface TicketRecordPage<Item> {
  page: number;
  nextPage: number | null;
  items: Item[];
}

/** In the order in which a request names them. */
export interface TicketRecordQuery {
  view: 'all' | 'current' | 'history';
  side: 'all' | TicketSide;
  type: 'all' | TicketOrderType;
}

export interface TicketAgreement {
  ref: string;
  locale: string;
  version: string;
  title: string;
  body: string;
}
