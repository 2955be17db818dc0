import type { ContentLocale } from '../shared/useContentLocale';

/** Where the day's watch stands against the snapshot that decides on the day's yield. */
export type TicketWatchRequirement = 'pending' | 'met' | 'missed';

/** The market's current day. Days and times stay the texts that were sent. */
export interface TicketYieldStatus {
  locale: ContentLocale;
  businessDay: string;
  serverTime: string;
  /** Whether the day's video was watched to its end, and when. */
  videoCompleted: boolean;
  completedAt: string | null;
  /** Null from services that don't tell it. */
  watchRequirement: TicketWatchRequirement | null;
  watchingEnabled: boolean;
  payoutsEnabled: boolean;
  snapshotAt: string;
  settlementStatus: 'credited' | 'unsettled' | 'unavailable';
  todayPayout: TicketYieldPayout | null;
  /** Newest first. */
  recentCheckins: TicketYieldCheckin[];
}

/** A day whose video was watched. */
export interface TicketYieldCheckin {
  businessDay: string;
  completedAt: string;
}

/** The points that one day's holdings have earned. */
export interface TicketYieldPayout {
  id: string;
  settleDate: string;
  createdAt: string;
  ptsAmount: string;
  closePrice: string;
  standardShares: string;
  /** How the holdings were counted: once in shares, now in whole Tickets. */
  basis: 'legacy_standard_shares' | 't1_entitlement_v1';
}

export interface TicketYieldPayoutPage {
  page: number;
  nextPage: number | null;
  items: TicketYieldPayout[];
}
