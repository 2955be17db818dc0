import { Keypair, type Transaction } from '@stellar/stellar-base';
import { takeNewest } from '../../history/takeNewest';

/** Money that moved, as the account's history tells it. */
export type Payment = {
  hash: string;
  time: number;
  from: string;
  to: string;
  /** In whole units. */
  amount: string;
  /** "CODE:ISSUER" for anything but the network's coin. */
  asset?: string;
  /** The first money of an account opens it. */
  opensAccount?: boolean;
};

/** Pays for what accounts hold without anybody in the network having paid them. */
export const SPONSOR = Keypair.fromRawEd25519Seed(Buffer.alloc(32, 42)).publicKey();

const DEFAULT_LIMIT = 10;

export function readPayments(transaction: Transaction, hash: string, time: number): Payment[] {
  return transaction.operations.flatMap((operation) => {
    if (operation.type !== 'payment') return [];
    const { destination: to, amount, asset } = operation;
    const name = asset.isNative() ? undefined : `${asset.getCode()}:${asset.getIssuer()}`;
    return [{ hash, time, from: transaction.source, to, amount, asset: name }];
  });
}

/** The newest first; a paging token is the payment's number in the whole ledger. */
export function listPayments(
  payments: readonly Payment[],
  address: string,
  query: URLSearchParams,
): object {
  const own = payments
    .map((payment, index) => ({ payment, id: index + 1 }))
    .filter(({ payment: { from, to } }) => from === address || to === address);
  const before = Number(query.get('cursor') ?? Number.POSITIVE_INFINITY);
  const older = own.filter(({ id }) => id < before);
  const { page } = takeNewest(older, Number(query.get('limit') ?? DEFAULT_LIMIT));
  return {
    _embedded: { records: page.map(({ payment, id }) => describePayment(payment, String(id))) },
  };
}

function describePayment(payment: Payment, id: string): object {
  const { hash, time, from, to, amount, asset, opensAccount } = payment;
  const common = {
    id,
    paging_token: id,
    transaction_successful: true,
    created_at: new Date(time).toISOString(),
    transaction_hash: hash,
  };
  if (opensAccount) {
    const opening = { funder: from, account: to, starting_balance: amount };
    return { ...common, ...opening, type: 'create_account' };
  }
  const [asset_code, asset_issuer] = asset?.split(':') ?? [];
  const assetSize = (asset_code ?? '').length > 4 ? 12 : 4;
  const asset_type = asset ? `credit_alphanum${assetSize}` : 'native';
  return { ...common, type: 'payment', from, to, amount, asset_type, asset_code, asset_issuer };
}
