/*
 * Holds accounts and payment history, with the reserve rule and the conversion between stroops and
 * decimal text.
 */
import type { Payment } from './payments';

/** All amounts in stroops. */
export interface Account {
  balance: bigint;
  sequence: bigint;
  /** Balances of other assets by "CODE:ISSUER". */
  trustLines: Map<string, bigint>;
  requiresMemo: boolean;
}

export const BASE_FEE = 100_000n;
export const BASE_RESERVE = 5_000_000n;

const STROOPS_PER_UNIT = 10_000_000n;

export class Ledger {
  readonly accounts = new Map<string, Account>();
  readonly payments: Payment[] = [];

  copy(): Ledger {
    // Cloning drops the class, so the deep copies of the fields are put into a new Ledger, which
    // has the methods.
    return Object.assign(new Ledger(), structuredClone({ ...this }));
  }

  /**
   * Returns the stored object itself; callers change balances through it.
   */
  openAccount(address: string): Account {
    const account = this.accounts.get(address) ?? {
      balance: 0n,
      sequence: 1_000_000n,
      trustLines: new Map(),
      requiresMemo: false,
    };
    this.accounts.set(address, account);
    return account;
  }
}

/**
 * Negative below the reserve, which is 10,000,000 stroops without trust lines.
 */
export function spendable(account: Account): bigint {
  return account.balance - (2n + BigInt(account.trustLines.size)) * BASE_RESERVE;
}

export function toDecimalText(stroops: bigint): string {
  const fraction = (stroops % STROOPS_PER_UNIT).toString().padStart(7, '0');
  return `${stroops / STROOPS_PER_UNIT}.${fraction}`;
}

/**
 * '1.05' becomes '1' and '0500000', so 10,500,000. Expects at most seven decimals.
 */
export function toStroops(decimalText: string): bigint {
  const [whole = '0', fraction = ''] = decimalText.split('.');
  return BigInt(whole + fraction.padEnd(7, '0'));
}
