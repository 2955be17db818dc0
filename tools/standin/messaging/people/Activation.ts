import { formatUnits, parseUnits } from 'viem';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from './People';

const DECIMALS = 18;

/** Lets people in whose wallets hold enough. Amounts are in US dollars; it is free unless a test says more. */
export class Activation {
  threshold = '0';
  /** What everybody's wallets hold. */
  holding = '0';
  /** Whether the service can tell what wallets hold. */
  isAvailable = true;
  /** Until then anybody may come in, as an ISO time; "" for never. */
  bypassEndsAt = '';
  private readonly activated = new Set<Person>();

  constructor(private readonly conditions: Conditions) {}

  /** Whoever loads their account is activated by it. */
  admit(person: Person): void {
    if (this.activated.has(person)) return;
    const { eligible, bypass } = this.describe(person);
    if (!eligible && !bypass.active) {
      throw new ApiRefusal(403, ApiCode.permission, 'SOCIAL_ACTIVATION_REQUIRED');
    }
    this.activated.add(person);
  }

  describe(person: Person) {
    const { threshold, holding, isAvailable, bypassEndsAt } = this;
    const missing = toUnits(threshold) - toUnits(holding);
    return {
      activated: this.activated.has(person),
      evaluationState: isAvailable ? 'ready' : 'unavailable',
      eligible: isAvailable && missing <= 0n,
      thresholdUsd: threshold,
      totalUsd: holding,
      remainingUsd: missing > 0n ? formatUnits(missing, DECIMALS) : '0',
      bypass: {
        active: Date.parse(bypassEndsAt) > this.conditions.now(),
        endsAt: bypassEndsAt || undefined,
      },
      chains: [{ chainId: '56', nativeSymbol: 'BNB', totalUsd: holding }],
    };
  }
}

function toUnits(amount: string): bigint {
  return parseUnits(amount, DECIMALS);
}
