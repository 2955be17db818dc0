import BigNumber from 'bignumber.js';

/** Where a package comes from, what it cost and what it pays. Amounts are in PTS. */
export type PackageTerms = {
  kind: string;
  /** Null, as its policy, for one from before that was recorded. */
  sourceType: string | null;
  releasePolicy: 'regular_2pct' | 'holding_1pct' | 'vip_bonus_1pct' | 'exclusive_1pct' | null;
  principal: number;
  total: number;
  /** The Tickets that its owner has to hold. */
  requiredTickets?: number;
  /** Ends it before it has paid all. */
  end?: { status: 'expired' | 'terminated'; afterDays: number };
};

const REGULAR = { sourceType: 'regular_purchase', releasePolicy: 'regular_2pct' } as const;

/** On sale to everybody. */
export const CATALOG: readonly PackageTerms[] = [
  { ...REGULAR, kind: 'regular_basic', principal: 100, total: 150 },
  { ...REGULAR, kind: 'regular_mid', principal: 500, total: 800 },
  { ...REGULAR, kind: 'regular_high', principal: 2000, total: 3400 },
];

const [BASIC, MID] = CATALOG;
const EXCLUSIVE = {
  kind: 'airdrop',
  sourceType: 'exclusive_airdrop',
  releasePolicy: 'exclusive_1pct',
  principal: 0,
} as const;

/** What newcomers were given or bought, with its age in days. */
export const PAST_PACKAGES: readonly (readonly [number, PackageTerms | undefined])[] = [
  [80, { kind: 'node', sourceType: null, releasePolicy: null, principal: 50, total: 60 }],
  [70, BASIC],
  [
    60,
    { ...EXCLUSIVE, total: 300, requiredTickets: 40, end: { status: 'expired', afterDays: 20 } },
  ],
  [
    40,
    {
      kind: 'airdrop',
      sourceType: 'ticket_cash',
      releasePolicy: 'holding_1pct',
      principal: 0,
      total: 100,
      end: { status: 'terminated', afterDays: 10 },
    },
  ],
  [
    25,
    {
      kind: 'node',
      sourceType: 'mobile_node',
      releasePolicy: 'holding_1pct',
      principal: 0,
      total: 600,
    },
  ],
  [12, MID],
  [11, BASIC],
  [10, BASIC],
  [6, { ...EXCLUSIVE, total: 400, requiredTickets: 500 }],
  [
    5,
    {
      kind: 'vip_early',
      sourceType: 'vip_bonus',
      releasePolicy: 'vip_bonus_1pct',
      principal: 0,
      total: 250,
    },
  ],
];

export function dailyOutputOf({ releasePolicy, total }: PackageTerms): BigNumber {
  return new BigNumber(total).times(releasePolicy === 'regular_2pct' ? 0.02 : 0.01);
}
