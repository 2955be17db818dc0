/*
 * Holds one packet's terms and claims and works out the rest from them: the status, what is left
 * and the next share. It moves no money itself; claim and close return units for the caller to
 * book. Neither checks whether the packet is still active or the person has already taken a share,
 * so that has to be settled beforehand.
 */
import { randomInt } from 'node:crypto';
import type { RedPacketKind, RedPacketMode } from '@/im/model/money/redPacketRecords';
import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import type { Person } from '../people/People';
import { socialAccountIdOf } from '../security/SecurityCenter';

const LIFE = 24 * 60 * 60_000;

export type PacketTerms = {
  requestId: string;
  asset: SocialWalletAsset;
  conversationType: RedPacketKind;
  targetId: string;
  mode: RedPacketMode;
  units: bigint;
  count: number;
  blessing: string;
  /** "" for a packet that is open to all. */
  password: string;
};
type Claim = { person: Person; units: bigint; at: number };

/** Money in a chat, in as many shares as people may take. */
export class RedPacket {
  readonly claims: Claim[] = [];
  private end: 'cancelled' | 'expired' | null = null;

  constructor(
    readonly id: string,
    readonly sender: Person,
    readonly terms: PacketTerms,
    readonly createdAt: number,
  ) {}

  get status(): 'active' | 'claimed' | 'cancelled' | 'expired' {
    // An explicit end outweighs the count. Passing expiresAt changes nothing here until close is
    // called.
    return this.end ?? (this.claims.length === this.terms.count ? 'claimed' : 'active');
  }

  get expiresAt(): number {
    return this.createdAt + LIFE;
  }

  claimOf(person: Person): Claim | undefined {
    return this.claims.find((claim) => claim.person === person);
  }

  /** Gives the share. */
  claim(person: Person, at: number): bigint {
    // Worked out before the push, because the shares left and the rest are both counted from the
    // claims.
    const units = this.nextShare();
    this.claims.push({ person, units, at });
    return units;
  }

  /** Gives what nobody took. */
  close(end: 'cancelled' | 'expired'): bigint {
    this.end = end;
    // The claims stay, so the rest can still be computed later; describe then shows it as refunded
    // and not as remaining.
    return this.rest;
  }

  describe(person: Person, canRead: boolean) {
    const { asset, count } = this.terms;
    const isSender = person === this.sender;
    const own = this.claimOf(person);
    const isActive = this.status === 'active';
    const format = (units: bigint) => formatSocialWalletUnits(units, asset);
    const describeClaim = ({ person: claimer, units, at }: Claim) => ({
      socialAccountId: socialAccountIdOf(claimer),
      amount: format(units),
      createdAt: new Date(at).toISOString(),
    });
    const amounts = {
      amount: format(this.terms.units),
      remainingAmount: format(this.end ? 0n : this.rest),
      refundedAmount: format(this.end ? this.rest : 0n),
      count,
    };
    const common = {
      id: this.id,
      asset,
      unit: SOCIAL_WALLET_ASSETS[asset].unit,
      status: this.status,
      createdAt: new Date(this.createdAt).toISOString(),
      expiresAt: new Date(this.expiresAt).toISOString(),
      isSender,
      canCancel: isSender && isActive,
      myClaim: own ? describeClaim(own) : null,
    };
    // The order of the spreads matters: RECEIPT blanks the amounts, and the sender gets them back
    // on top.
    if (!canRead) return { ...common, ...RECEIPT, ...(isSender && amounts) };
    const { requestId, conversationType, targetId, mode, blessing, password } = this.terms;
    return {
      ...common,
      ...amounts,
      requestId,
      conversationType,
      targetId,
      mode,
      claimPolicy: password ? 'password' : 'open',
      blessing,
      remainingCount: this.end ? 0 : count - this.claims.length,
      senderSocialAccountId: socialAccountIdOf(this.sender),
      canClaim: isActive && !own && !(isSender && conversationType === 'private'),
      claims: this.claims.map(describeClaim),
    };
  }

  private get rest(): bigint {
    return this.claims.reduce((rest, { units }) => rest - units, this.terms.units);
  }

  /** Random ones lie between the half and the double of an equal share; the last one gets the rest. */
  private nextShare(): bigint {
    const left = BigInt(this.terms.count - this.claims.length);
    const { rest } = this;
    // Division rounds down and the last share takes what is over: 10 units in 3 equal shares give
    // 3, 3 and 4.
    if (left === 1n || this.terms.mode === 'equal') return rest / left;
    // Rounded up, so a share is at least one unit. With 100 units and 4 shares left, least is 107
    // / 8 = 13 and most is 50.
    const least = (rest + 2n * left - 1n) / (2n * left);
    // The second bound leaves one unit for each later share: with 4 units for 4 shares it cuts
    // most from 2 to 1. The packet needs at least as many units as shares, or the range would be
    // empty.
    const most = min((2n * rest) / left, rest - (left - 1n));
    // randomInt leaves out its upper bound, so the added one makes most reachable.
    return least + BigInt(randomInt(Number(most - least) + 1));
  }
}

/** What is left for somebody who may no longer read the conversation. */
const RECEIPT = {
  scopeRestricted: true,
  requestId: '',
  conversationType: '',
  targetId: '',
  mode: '',
  claimPolicy: '',
  blessing: '',
  senderSocialAccountId: 0,
  amount: '',
  remainingAmount: '',
  refundedAmount: '',
  count: 0,
  remainingCount: 0,
  canClaim: false,
  claims: [],
};

function min(one: bigint, other: bigint): bigint {
  return one < other ? one : other;
}
