import { formatUnits, type Hex, parseUnits } from 'viem';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';
import type { WalletRegistry } from '../wallet-core/wallets';

/** Of the funding account, which holds USDT. */
const DECIMALS = 18;

/** One proved wallet address and what it holds at the stock service. */
export type StockAccount = {
  /** The registry's id of the address. */
  addressId: string;
  /** As it was registered. */
  address: Hex;
  externalUid: string;
  userCode: string;
  /** In base units. */
  funding: bigint;
  /** In Hong Kong dollars. */
  securities: number;
};

export class StockAccounts {
  private readonly accounts = new Map<string, StockAccount>();

  constructor(private readonly wallets: WalletRegistry) {}

  /** Opens the account if there is none. */
  require({ accountId }: Session, addressId: string): StockAccount {
    const entry = this.wallets
      .list(accountId)
      .flatMap(({ addresses }) => addresses)
      .find(({ id }) => id === addressId);
    if (!entry?.ownershipVerifiedAt || entry.namespace !== 'evm') {
      throw new ApiRefusal(403, ApiCode.permission, 'PELVASTRA_WALLET_UNVERIFIED');
    }
    const known = this.accounts.get(addressId);
    if (known) return known;
    const account: StockAccount = {
      addressId,
      address: entry.address as Hex,
      externalUid: `70${addressId}`,
      userCode: `ZU${addressId}`,
      funding: parseUnits('250', DECIMALS),
      securities: 780,
    };
    this.accounts.set(addressId, account);
    return account;
  }

  list(): StockAccount[] {
    return [...this.accounts.values()];
  }
}

export function fundingOf({ funding }: StockAccount): string {
  return formatUnits(funding, DECIMALS);
}

/** Less than nothing takes out. */
export function bookFunding(account: StockAccount, amount: string): void {
  account.funding += parseUnits(amount, DECIMALS);
}
