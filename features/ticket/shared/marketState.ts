import type { PlatformTicketAccount } from '../platformTicketAccount';
import type { TicketSnapshot } from '../ticketSnapshot';
import type { TicketCandleHistory } from './candles';
import type {
  TicketAgreement,
  TicketOrder,
  TicketRecordPage,
  TicketRecordQuery,
  TicketSide,
  TicketTrade,
} from './orderRecords';

/** What `useTicketMarket` gives: the live market. */
export interface TicketMarketQuery {
  /** Absent until the first snapshot. */
  data?: { market: TicketSnapshot; candles?: TicketCandleHistory };
  /** The screen is in front and its user is signed in. */
  enabled: boolean;
  authenticated: boolean;
  isPending: boolean;
  isFetching: boolean;
  isError: boolean;
  error: Error | null;
  /** When the held snapshot last changed, in milliseconds of the device's clock. */
  dataUpdatedAt: number;
  /** Reads snapshot and candles again. */
  refetch: () => Promise<void>;
  candlesPending: boolean;
  candlesFetching: boolean;
  candlesIsError: boolean;
  candlesError: Error | null;
}

/** What `useTicketAgreement` gives. */
export interface TicketAgreementState {
  /** Present only while the status is "ready". */
  agreement?: TicketAgreement;
  status: 'loading' | 'error' | 'ready' | 'unavailable';
  refresh: () => Promise<void>;
}

export type TicketRecordTab = 'current' | 'positions' | 'history' | 'trades';

export interface TicketRecordSelection extends Pick<TicketRecordQuery, 'side' | 'type'> {
  page: number;
}

interface TicketRead<Data> {
  data?: Data;
  isPending: boolean;
  isFetching: boolean;
  isError: boolean;
  refetch: () => Promise<unknown>;
}

/** What `useTicketTradingData` gives: the funds account, and one page of orders or trades. */
export interface TicketTradingData {
  account: TicketRead<PlatformTicketAccount>;
  records: TicketRead<TicketRecordPage<TicketOrder> | TicketRecordPage<TicketTrade>>;
  refresh: () => Promise<void>;
  refreshAfterMutation: () => Promise<void>;
  refreshAfterCancellation: (orderNo: string) => Promise<void>;
  tab: TicketRecordTab;
  setTab: (tab: TicketRecordTab) => void;
  selection: TicketRecordSelection;
  setPage: (page: number) => void;
  setFilters: (filters: Partial<Pick<TicketRecordSelection, 'side' | 'type'>>) => void;
}

export interface TicketCancellationState {
  phase:
    | 'loading'
    | 'ready'
    | 'saving'
    | 'submitting'
    | 'recovering'
    | 'settled'
    | 'unknown'
    | 'batchPending'
    | 'storageError';
  /** The order whose cancellation isn't settled. */
  pendingId: string | null;
  order: TicketOrder | null;
}

/** What `useTicketCancellation` gives. */
export interface TicketCancellation extends TicketCancellationState {
  busy: boolean;
  canSubmit: boolean;
  submit: (order: TicketOrder) => void;
  recover: () => void;
}

export interface TicketAmendmentIntent {
  orderNo: string;
  price: string;
  idempotencyKey: string;
}

export interface TicketAmendmentState {
  phase: 'loading' | 'ready' | 'submitting' | 'recovering' | 'settled' | 'unknown';
  intent: TicketAmendmentIntent | null;
  /** The amended order, once it is settled. */
  order: TicketOrder | null;
}

/** What `useTicketAmendment` gives. */
export interface TicketAmendment extends TicketAmendmentState {
  busy: boolean;
  canSubmit: boolean;
  submit: (order: TicketOrder, price: string) => void;
  retry: () => void;
  recover: () => void;
}

export type TicketBatchOutcome = 'canceled' | 'filled' | 'active' | 'otherTerminal' | 'unavailable';

export interface TicketCancelBatchIntent {
  batchId: string;
  side: 'all' | TicketSide;
  /** Behind which member the execution goes on; "" from the start. */
  after: string;
  confirmed: boolean;
}

export interface TicketCancelBatchPage {
  batchId: string;
  side: 'all' | TicketSide;
  total: number;
  createdAt: string;
  /** Counts of the whole batch. */
  summary: Record<TicketBatchOutcome, number>;
  items: {
    cursor: string;
    orderNo: string;
    outcome: TicketBatchOutcome;
    order: TicketOrder | null;
  }[];
  nextCursor: string | null;
}

export interface TicketCancelBatchState {
  phase:
    | 'loading'
    | 'ready'
    | 'blocked'
    | 'saving'
    | 'preparing'
    | 'preview'
    | 'executing'
    | 'paused'
    | 'recovering'
    | 'settled'
    | 'unknown'
    | 'storageError';
  intent: TicketCancelBatchIntent | null;
  page: TicketCancelBatchPage | null;
}

/** What `useTicketCancelBatch` gives. */
export interface TicketCancelBatch extends TicketCancelBatchState {
  busy: boolean;
  /** No single order can be canceled meanwhile. */
  blocksSingle: boolean;
  canPrepare: boolean;
  canConfirm: boolean;
  prepare: (side: 'all' | TicketSide) => void;
  confirm: (batchId: string) => void;
  dismiss: () => void;
  pause: () => void;
  recover: () => void;
}
