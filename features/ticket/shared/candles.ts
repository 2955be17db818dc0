/** In the order of the tabs. */
export const TICKET_CANDLE_INTERVALS = ['15m', '1h', '4h', '1d', '1w'] as const;

export type TicketCandleInterval = (typeof TICKET_CANDLE_INTERVALS)[number];

/** Prices and the volume are decimal strings, just as the server wrote them. */
export interface TicketCandle {
  /** Start and end of the period: UTC times, as in "2026-05-06T08:00:00Z". */
  time: string;
  endTime: string;
  closed: boolean;
  open: string;
  high: string;
  low: string;
  close: string;
  volume: string;
  /** Moving averages. */
  ma7: string | null;
  ma25: string | null;
}

export interface TicketCandleHistory {
  interval: TicketCandleInterval;
  timeZone: 'Asia/Shanghai';
  asOf: string;
  /** The oldest first. */
  items: TicketCandle[];
}
