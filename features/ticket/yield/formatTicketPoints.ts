import BigNumber from 'bignumber.js';

/** An amount of PTS as every page shows it: "1012.5" gives "1,012.50"; what is no number gives "—". */
export function formatTicketPoints(value: string | null | undefined): string {
  const points = BigNumber(value || Number.NaN);
  return points.isFinite() ? points.toFormat(2, BigNumber.ROUND_HALF_UP) : '—';
}
