/*
 * Gathers packages into groups with summed amounts. Groups follow the order of PACKAGE_KINDS and,
 * within a kind, the first appearance of their key, since a Map keeps insertion order; a kind
 * outside that list is dropped.
 */
import BigNumber from 'bignumber.js';
import { PACKAGE_KINDS, type TicketPackage } from './packageRecords';

/** Packages that are alike but for their numbers and amounts. */
export interface TicketPackageGroup
  extends Pick<TicketPackage, 'kind' | 'sourceType' | 'releasePolicy'> {
  key: string;
  packages: readonly TicketPackage[];
  paidPTS: string;
  totalPTS: string;
}

export function groupPackages(packages: readonly TicketPackage[]): TicketPackageGroup[] {
  const groups = new Map<string, TicketPackage[]>();
  for (const kind of PACKAGE_KINDS) {
    for (const item of packages.filter((candidate) => candidate.kind === kind)) {
      const { status, sourceType, releasePolicy } = item;
      // Status is part of the key, as in 'node:producing:mobile_node:holding_1pct', so running and
      // ended packages never share a group. Null source or policy becomes 'historical'.
      const key = [kind, status, sourceType ?? 'historical', releasePolicy ?? 'historical'].join(
        ':',
      );
      groups.set(key, [...(groups.get(key) ?? []), item]);
    }
  }
  return [...groups].flatMap(([key, members]) => {
    const [first] = members;
    // No group is empty; the check narrows the type of first.
    if (!first) return [];
    const { kind, sourceType, releasePolicy } = first;
    return {
      key,
      kind,
      sourceType,
      releasePolicy,
      packages: members,
      paidPTS: sum(members.map(({ paidOutputPTS }) => paidOutputPTS)),
      totalPTS: sum(members.map(({ totalOutputPTS }) => totalOutputPTS)),
    };
  });
}

function sum(amounts: readonly string[]): string {
  // Decimal sums stay exact, and toFixed() without digits avoids exponents.
  return amounts.reduce((total, amount) => total.plus(amount), BigNumber(0)).toFixed();
}
