/*
 * Keeps coin and token balances in two maps and prices token transfers. `fund`, `addToken` and
 * `fundToken` convert the addresses they are given, while `openAccount` and `transferEnergy` use
 * them as keys unchanged, so their callers must pass the hexadecimal form. `transferEnergy` checks
 * the sender's balance and moves nothing; `moveToken` moves without a check, so the check has to
 * come first.
 */
import { toHexAddress } from './tronAddress';

export interface Token {
  name: string;
  symbol: string;
  decimals: number;
  /** What a transfer returns after it has moved the money. USDT says false. */
  returns: boolean;
}

export interface Account {
  /** Sun. */
  balance: bigint;
  freeBandwidthUsed: number;
}

interface TokenState extends Token {
  balances: Map<string, bigint>;
}

export const FEES = {
  getTransactionFee: 1_000,
  getEnergyFee: 100,
  getMaxFeeLimit: 15_000_000_000,
  getCreateNewAccountFeeInSystemContract: 1_000_000,
  getCreateNewAccountBandwidthRate: 1,
  getCreateAccountFee: 100_000,
} as const;

export const FREE_BANDWIDTH = 600;
const ENERGY_TO_HOLDER = 64_285;
const ENERGY_TO_NEW_HOLDER = 130_285;

/** Who owns what. Every address is in its hexadecimal form. */
export class Ledger {
  readonly accounts = new Map<string, Account>();
  readonly tokens = new Map<string, TokenState>();

  copy(): Ledger {
    // `structuredClone` copies the maps in depth but yields a plain object, so its fields are put
    // on a new `Ledger` to have the methods again.
    return Object.assign(new Ledger(), structuredClone({ ...this }));
  }

  fund(address: string, amount: bigint): void {
    this.openAccount(toHexAddress(address)).balance += amount;
  }

  addToken(contract: string, token: Token): void {
    this.tokens.set(toHexAddress(contract), { ...token, balances: new Map() });
  }

  fundToken(contract: string, address: string, amount: bigint): void {
    const holder = toHexAddress(address);
    const balances = this.tokens.get(toHexAddress(contract))?.balances;
    if (!balances) throw new Error(`No token at ${contract}`);
    balances.set(holder, (balances.get(holder) ?? 0n) + amount);
  }

  openAccount(address: string): Account {
    const account = this.accounts.get(address) ?? { balance: 0n, freeBandwidthUsed: 0 };
    this.accounts.set(address, account);
    return account;
  }

  /** What moving tokens would take; undefined when the contract refuses. */
  transferEnergy(contract: string, from: string, to: string, amount: bigint): number | undefined {
    const balances = this.tokens.get(contract)?.balances;
    if (!balances || (balances.get(from) ?? 0n) < amount) return undefined;
    // What counts is whether the recipient has an entry, not its amount: a holder emptied to 0n
    // still costs 64_285, an address never credited 130_285.
    return balances.has(to) ? ENERGY_TO_HOLDER : ENERGY_TO_NEW_HOLDER;
  }

  moveToken(contract: string, from: string, to: string, amount: bigint): void {
    this.fundToken(contract, from, -amount);
    this.fundToken(contract, to, amount);
  }
}
