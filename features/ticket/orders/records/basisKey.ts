import type { TicketInventoryBasis } from '../../shared/orderRecords';

const KEYS = { t1_entitlement_v1: 'whole', legacy_standard_shares: 'legacy' } as const;

/** Chooses the wording of a record's units. */
export function basisKey(basis: TicketInventoryBasis): 'whole' | 'legacy' | 'unknown' {
  return basis === null ? 'unknown' : KEYS[basis];
}
