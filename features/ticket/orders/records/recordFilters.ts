/*
 * Keeps the two choices that narrow the records; 'all' stands for a choice that isn't set.
 */
import type { useT } from '@/ui/i18n/t';
import type { TicketRecordSelection } from '../../shared/marketState';

export type RecordFilters = Pick<TicketRecordSelection, 'side' | 'type'>;

export const NO_FILTERS: RecordFilters = { side: 'all', type: 'all' };

export function isFiltered({ side, type }: RecordFilters): boolean {
  return side !== 'all' || type !== 'all';
}

/** The names of the filters that are set. */
export function describeFilters({ side, type }: RecordFilters, t: ReturnType<typeof useT>): string {
  // Unset filters are dropped before joining, so 'buy' with type 'all' gives one name and no dot.
  return [
    side === 'all' ? '' : t(`ticketTrade.${side}`),
    type === 'all' ? '' : t(`ticketTrade.types.${type}`),
  ]
    .filter(Boolean)
    .join(' · ');
}
