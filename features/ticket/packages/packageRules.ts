import type { TicketPackage, TicketPackageReleasePolicy } from './packageRecords';

const RULES = ['regular', 'holding', 'vip', 'exclusive'] as const;

export type PackageRule = (typeof RULES)[number];

const POLICY_RULES: Readonly<Record<TicketPackageReleasePolicy, PackageRule>> = {
  regular_2pct: 'regular',
  holding_1pct: 'holding',
  vip_bonus_1pct: 'vip',
  exclusive_1pct: 'exclusive',
};

/** The rules that hold for a package, or all of them; none for one from before they were recorded. */
export function resolvePackageRules(item: TicketPackage | null): readonly PackageRule[] {
  if (item === null) return RULES;
  return item.releasePolicy === null ? [] : [POLICY_RULES[item.releasePolicy]];
}
