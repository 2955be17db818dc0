/** The packages that the user can buy. */
export const REGULAR_PACKAGE_KINDS = ['regular_basic', 'regular_mid', 'regular_high'] as const;

/** In the order in which lists show them. */
export const PACKAGE_KINDS = [...REGULAR_PACKAGE_KINDS, 'node', 'vip_early', 'airdrop'] as const;

export const ENDED_PACKAGE_STATUSES = ['completed', 'expired', 'terminated'] as const;
export const PACKAGE_STATUSES = ['producing', ...ENDED_PACKAGE_STATUSES] as const;

/** "inactive" takes in all packages that have ended. */
export const PACKAGE_QUERY_STATUSES = ['all', 'inactive', ...PACKAGE_STATUSES] as const;

export const PACKAGE_SOURCE_TYPES = [
  'regular_purchase',
  'mobile_node',
  'mobile_cash',
  'quvv2_node_gift',
  'quvv2_phone_stake',
  'quvv2_phone_experience',
  'vip_bonus',
  'ticket_cash',
  'exclusive_airdrop',
] as const;

export const PACKAGE_RELEASE_POLICIES = [
  'regular_2pct',
  'holding_1pct',
  'vip_bonus_1pct',
  'exclusive_1pct',
] as const;

/** What the service has decided about today's payout. */
export const PACKAGE_DECISIONS = [
  'credited',
  'holding_below_basis',
  'exclusive_below_threshold',
] as const;

export const PACKAGE_EXPIRY_REASONS = ['ticket_sold', 'ticket_below_standard'] as const;

export type RegularPackageKind = (typeof REGULAR_PACKAGE_KINDS)[number];
export type TicketPackageKind = (typeof PACKAGE_KINDS)[number];
export type TicketPackageStatus = (typeof PACKAGE_STATUSES)[number];
export type TicketPackageQueryStatus = (typeof PACKAGE_QUERY_STATUSES)[number];
export type TicketPackageSourceType = (typeof PACKAGE_SOURCE_TYPES)[number];
export type TicketPackageReleasePolicy = (typeof PACKAGE_RELEASE_POLICIES)[number];
export type TicketPackageDecision = (typeof PACKAGE_DECISIONS)[number];
export type TicketPackageExpiryReason = (typeof PACKAGE_EXPIRY_REASONS)[number];

/** Where a package comes from and how it pays; all null for one from before that was recorded. */
export interface TicketPackageSource {
  sourceType: TicketPackageSourceType | null;
  releasePolicy: TicketPackageReleasePolicy | null;
  sourceBasisPTS: string | null;
}

export interface TicketPackageSourceDetails {
  /** The order behind the package. */
  sourceRef: string | null;
  /** The output is what is left of the gross amount after the offset. */
  sourceGrossPTS: string | null;
  sourceOffsetPTS: string | null;
}

/** Today's decision and what it rests on; all null until it has been made. */
export interface TicketPackageToday {
  todayHoldingPTS: string | null;
  todayStandardTickets: string | null;
  todayCoefficient: string | null;
  todayDecision: TicketPackageDecision | null;
  todayCutoffAt: string | null;
}

/** A principal of points that pays a fixed output back, day by day. Amounts are decimal strings. */
export interface TicketPackage
  extends TicketPackageSource,
    TicketPackageSourceDetails,
    TicketPackageToday {
  id: string;
  packageNo: string;
  kind: TicketPackageKind;
  status: TicketPackageStatus;
  principalPTS: string;
  totalOutputPTS: string;
  dailyOutputPTS: string;
  paidOutputPTS: string;
  remainingOutputPTS: string;
  todayPayoutPTS: string | null;
  expiredAt: string | null;
  expiryReason: TicketPackageExpiryReason | null;
  /** The whole Tickets that an exclusive airdrop asks its owner to hold. */
  requiredTickets: string | null;
  createdAt: string;
}

export interface TicketPackagePage {
  page: number;
  nextPage: number | null;
  status: TicketPackageQueryStatus;
  serverTime: string;
  businessDay: string;
  items: TicketPackage[];
}

/** What one package paid on one day. */
export interface TicketPackagePayout {
  id: string;
  packageNo: string;
  kind: TicketPackageKind | null;
  sourceType: TicketPackageSourceType | null;
  releasePolicy: TicketPackageReleasePolicy | null;
  coefficient: string | null;
  /** As in "2026-05-06". */
  settleDate: string;
  ptsAmount: string;
  createdAt: string;
}

export interface TicketPackagePayoutPage {
  page: number;
  nextPage: number | null;
  items: TicketPackagePayout[];
}

/** A package on offer. */
export interface TicketPackageCatalogItem {
  kind: RegularPackageKind;
  principalPTS: string;
  totalOutputPTS: string;
  dailyOutputPTS: string;
}

export interface TicketPackagePurchaseReceipt {
  packageNo: string;
  kind: RegularPackageKind;
  status: 'producing';
}
