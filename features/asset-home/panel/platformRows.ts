/*
 * Turns the state of a platform account into the six rows of the asset panel, in a fixed order.
 * Each amount goes through `known`, which tells a known zero from a missing value, and ticket, PTS
 * and USDT are rounded on the way. Labels are translated at the call, so the rows belong to the
 * language of that `t`.
 */
import BigNumber from 'bignumber.js';
import type { TicketAsset } from '@/features/ticket/TicketAssetIcon';
import type { PlatformBalances } from '@/features/ticket/usePlatformBalances';
import type { Translate } from '@/ui/i18n/t';
import { inBrowser } from '@/ui/navigation/inBrowser';
import type { PlatformAccountStatus } from '../data/usePlatformTicketAccount';

export interface PlatformRow {
  asset: TicketAsset;
  label: string;
  /** Absent while it is not known. */
  amount?: string;
  /** Its label may take two lines. */
  isLong: boolean;
  route: string;
}

/**
 * `balances` are read only under 'ready'. The counts in `summary` are shown under any status but
 * 'noFundsAccount', so a caller leaves `summary` out while it is not known.
 */
interface PlatformHoldings {
  status: PlatformAccountStatus;
  balances: PlatformBalances | null;
  summary?: { activePackageCount: string; sealedBoxCount: string };
  boxUrl: string;
}

/** What the account holds. Without an account that is nothing, which is known too. */
export function listPlatformRows(holdings: PlatformHoldings, t: Translate): PlatformRow[] {
  const { status, balances, summary, boxUrl } = holdings;
  const hasAccount = status !== 'noFundsAccount';
  const totals = status === 'ready' ? balances?.totals : undefined;
  // The ticket row takes the revealed quantity from the holdings, not `totals.ticket`.
  const tickets = status === 'ready' ? balances?.holdings?.revealedQuantity : undefined;
  // With an account, a missing amount stays undefined; without one, `zero` wins even if an amount
  // was passed. Each row gives its zero in its own format, such as '0.00' for PTS.
  const known = (amount: string | undefined, zero: string) => (hasAccount ? amount : zero);
  return [
    {
      asset: 'ticket',
      label: 'Ticket',
      amount: known(formatPlatformBalance(tickets, 0), '0'),
      isLong: false,
      route: '/ticket/asset?asset=ticket',
    },
    {
      asset: 'pts',
      label: 'PTS',
      amount: known(formatPlatformBalance(totals?.pts), '0.00'),
      isLong: false,
      route: '/ticket/asset?asset=pts',
    },
    {
      asset: 'usdt',
      label: 'USDT',
      amount: known(formatPlatformBalance(totals?.usdt), '0.00'),
      isLong: false,
      route: '/ticket/asset?asset=usdt',
    },
    {
      asset: 'rwa',
      label: t('ticketAssets.goldenRwa'),
      amount: known(totals?.rwa, '0'),
      isLong: true,
      route: '/ticket/asset?asset=rwa',
    },
    {
      asset: 'package',
      label: t('ticketPackages.title'),
      amount: known(summary?.activePackageCount, '0'),
      isLong: true,
      route: '/ticket/packages',
    },
    {
      asset: 'box',
      label: 'Tessamund BOX',
      amount: known(summary?.sealedBoxCount, '0'),
      isLong: true,
      route: inBrowser(boxUrl),
    },
  ];
}

/** Rounds half up; what is no number stays as it is. */
export function formatPlatformBalance(value: string | undefined, decimals = 2): string | undefined {
  // An undefined or empty value becomes NaN, fails the check below and is returned unchanged, so a
  // missing balance does not turn into '0.00'. The text '0' is truthy and does give '0.00'.
  const number = new BigNumber(value || Number.NaN);
  return number.isFinite() ? number.toFixed(decimals, BigNumber.ROUND_HALF_UP) : value;
}
