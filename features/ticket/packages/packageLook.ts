/*
 * Turns the fields of a package into what the screen shows: colours, message keys, number and
 * time. The functions are pure and return keys, not texts, so translating stays with the
 * component.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { formatTicketTime } from '../shared/ticketClock';
import type { TicketPackage, TicketPackageKind, TicketPackagePayout } from './packageRecords';

type Named = Pick<TicketPackage, 'kind' | 'sourceType'>;

const ISSUED = { gradient: ['#9E79FF', '#562ACA'], text: '#FFFFFF' } as const;

/**
 * The Record type demands an entry for each kind, so a new kind without colours doesn't compile.
 */
export const KIND_COLORS: Readonly<
  Record<TicketPackageKind, { gradient: readonly [string, string]; text: string }>
> = {
  regular_basic: { gradient: ['#E8EEFB', '#B8CCFF'], text: '#0947FF' },
  regular_mid: { gradient: ['#EFE6FF', '#DCBEFF'], text: '#7800FF' },
  regular_high: { gradient: ['#FFF7EA', '#FFDB8F'], text: '#DE8800' },
  node: ISSUED,
  vip_early: ISSUED,
  airdrop: ISSUED,
};

/** Other numbers are of no use to the user. */
const SHOWN_NUMBER = /^PK\d{17}[A-Z]{3}$/;

/**
 * Bought and historical packages go by their kind, others by their source: a node from
 * 'mobile_node' gets 'ticketPackages.sources.mobile_node'.
 */
export function packageNameKey({ kind, sourceType }: Named): MessageKey {
  return sourceType === null || sourceType === 'regular_purchase'
    ? `ticketPackages.kinds.${kind}`
    : `ticketPackages.sources.${sourceType}`;
}

export function payoutNameKey({ kind, sourceType }: TicketPackagePayout): MessageKey {
  // A payout may lack its kind, which packageNameKey can't take, so null is handled first.
  return kind === null ? 'ticketPackages.packageName' : packageNameKey({ kind, sourceType });
}

export function kindBadgeKey({ kind, sourceType }: Named): MessageKey {
  return sourceType === 'ticket_cash'
    ? 'ticketPackages.cashBadge'
    : `ticketPackages.tierLabels.${kind}`;
}

export function policyKey({ releasePolicy }: Pick<TicketPackage, 'releasePolicy'>): MessageKey {
  return releasePolicy === null
    ? 'ticketPackages.historicalRule'
    : `ticketPackages.policies.${releasePolicy}`;
}

/** Why the package has ended; null while it produces. */
export function packageEndKey({
  status,
  expiryReason,
}: Pick<TicketPackage, 'status' | 'expiryReason'>): MessageKey | null {
  if (status === 'producing') return null;
  // An expired package without a reason falls back to 'ticketPackages.endReasons.expired'.
  return status === 'expired' && expiryReason !== null
    ? `ticketPackages.expiryReasons.${expiryReason}`
    : `ticketPackages.endReasons.${status}`;
}

export function displayPackageNo(packageNo: string): string | null {
  // Shown are PK, 17 digits and three capitals; 'P1' gives null.
  return SHOWN_NUMBER.test(packageNo) ? packageNo : null;
}

/** As in "2026/05/06 16:00". */
export function packageExchangeTime(createdAt: string): string {
  return formatTicketTime(createdAt).replaceAll('-', '/');
}
