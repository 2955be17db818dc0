import type { TicketPackagePayout } from './packageRecords';

/** The latest day first; within a day the service's order stays. */
export function groupPayouts(payouts: readonly TicketPackagePayout[]) {
  const days = [...new Set(payouts.map(({ settleDate }) => settleDate))].sort().reverse();
  return days.map((day) => ({
    day,
    items: payouts.filter(({ settleDate }) => settleDate === day),
  }));
}
