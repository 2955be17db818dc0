import {
  type Address,
  type Hex,
  keccak256,
  parseTransaction,
  recoverTransactionAddress,
  type TransactionSerialized,
} from 'viem';

/** How a signed transaction begins: with its type, or with the list of a legacy one. */
const SIGNED_TRANSACTION = /^0x(?:0[1-4]|[c-f])[\da-f]*$/i;

export interface SignedTransaction {
  hash: Hex;
  signer: Address;
  fields: ReturnType<typeof parseTransaction>;
}

/** A signature takes long to check, and pending swaps are looked at every few seconds. */
const checked = new Map<string, Promise<SignedTransaction>>();

export function isSerialized(text: unknown): text is Hex {
  return typeof text === 'string' && SIGNED_TRANSACTION.test(text);
}

/** What a signed transaction does, and who signed it. */
export function readSignedTransaction(rawTransaction: Hex): Promise<SignedTransaction> {
  const known = checked.get(rawTransaction);
  if (known) return known;
  const reading = readSigned(rawTransaction);
  checked.set(rawTransaction, reading);
  return reading;
}

async function readSigned(rawTransaction: Hex): Promise<SignedTransaction> {
  const serializedTransaction = rawTransaction as TransactionSerialized;
  return {
    hash: keccak256(rawTransaction),
    signer: await recoverTransactionAddress({ serializedTransaction }),
    fields: parseTransaction(serializedTransaction),
  };
}
