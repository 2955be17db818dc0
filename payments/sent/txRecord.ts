import { isRecord } from '@/api/isRecord';
import type { TxRow } from '@/wallet/db/schema';

export interface TxRecordToken {
  /** The id in the wallet's own token table. */
  id?: string;
  network?: string;
  name?: string;
  /** A contract, or `NATIVE_TOKEN_ADDRESS`. */
  address?: string;
  decimals?: number;
  symbol?: string;
  is_native?: number;
}

interface KnownTxRecordExt {
  /** "token_transfer", "swap", "approve", "dapp_transaction" and others. */
  type?: string;
  /** "local_transfer", "local_swap", or the service that told of the transaction. */
  source?: string;
  /** What was sent; of a swap, what was given. */
  token?: TxRecordToken;
  /** In whole tokens. */
  amount?: string;

  sourceSymbol?: string;
  sourceAmount?: string;
  sourceTokenAddress?: string;
  sourceDecimals?: number;
  sourceIsNative?: boolean;
  destinationSymbol?: string;
  destinationAmount?: string;
  destinationTokenAddress?: string;
  destinationDecimals?: number;
  destinationIsNative?: boolean;
  /** The amounts of a swap in base units. */
  sourceUnits?: string;
  destinationUnits?: string;

  dappUrl?: string;
  dappName?: string;
  /** "0x" and the selector of the called function. */
  method?: string;
  spender?: string;

  /** The sender's transaction count that an EVM transaction used up. */
  nonce?: number;
  /** What the status check found. */
  confirmation?: { blockNumber?: string };

  // Told by history services only.
  direction?: string;
  blockNumber?: number;
  transferId?: string;
}

/** Fields that are not named here stay in the record. */
export type TxRecordExt = KnownTxRecordExt & Record<string, unknown>;

/** One transaction, stored on this device or told by a history service. */
export type TxRecord = Omit<TxRow, 'ext'> & { ext: TxRecordExt };

type FieldTypes<T> = {
  [Key in keyof T]-?: NonNullable<T[Key]> extends string
    ? 'string'
    : NonNullable<T[Key]> extends number
      ? 'number'
      : NonNullable<T[Key]> extends boolean
        ? 'boolean'
        : FieldTypes<NonNullable<T[Key]>>;
};

const EXT_FIELDS: FieldTypes<KnownTxRecordExt> = {
  type: 'string',
  source: 'string',
  token: {
    id: 'string',
    network: 'string',
    name: 'string',
    address: 'string',
    decimals: 'number',
    symbol: 'string',
    is_native: 'number',
  },
  amount: 'string',
  sourceSymbol: 'string',
  sourceAmount: 'string',
  sourceTokenAddress: 'string',
  sourceDecimals: 'number',
  sourceIsNative: 'boolean',
  destinationSymbol: 'string',
  destinationAmount: 'string',
  destinationTokenAddress: 'string',
  destinationDecimals: 'number',
  destinationIsNative: 'boolean',
  sourceUnits: 'string',
  destinationUnits: 'string',
  dappUrl: 'string',
  dappName: 'string',
  method: 'string',
  spender: 'string',
  nonce: 'number',
  confirmation: { blockNumber: 'string' },
  direction: 'string',
  blockNumber: 'number',
  transferId: 'string',
};

/** Leaves out known fields that hold something else than they should. */
export function toTxRecord(row: TxRow): TxRecord {
  return { ...row, ext: keepFitting(row.ext, EXT_FIELDS) as TxRecordExt };
}

interface Fields {
  readonly [field: string]: string | Fields;
}

function keepFitting(value: Record<string, unknown>, fields: Fields): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(value).flatMap(([key, entry]) => {
      const expected = Object.hasOwn(fields, key) ? fields[key] : undefined;
      if (expected === undefined || typeof entry === expected) return [[key, entry]];
      return typeof expected === 'object' && isRecord(entry)
        ? [[key, keepFitting(entry, expected)]]
        : [];
    }),
  );
}
