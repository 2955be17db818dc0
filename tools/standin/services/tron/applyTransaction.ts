/*
 * Decides whether a Tron transaction is accepted, then moves coins or a token and works out the
 * fee. The checks on id, owner, signer, reference block and expiry come first, and each throws a
 * Refusal with the node's code. What passes goes on as a plain transfer or a contract call. A
 * contract call can still fail after acceptance, which is a receipt with a fee and not a Refusal.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';
import { type Block, isKnownReference } from './blocks';
import { readTransferArguments, type TransferTraces, traceTransfer } from './contracts';
import { type DecodedTransaction, decodeTransaction } from './decodeTransaction';
import { FEES, FREE_BANDWIDTH, type Ledger } from './ledger';

export interface SignedTransaction {
  txID: string;
  raw_data: { contract: [{ parameter: { value: Record<string, unknown> } }] };
  raw_data_hex: string;
  signature: string[];
}

export interface Receipt {
  fee: bigint;
  /** Empty for a plain transfer; else how the contract call ended. */
  result: '' | 'SUCCESS' | 'REVERT' | 'OUT_OF_ENERGY';
  /** Of a token that was moved. */
  transfer?: TransferTraces;
}

/** The codes with which a node turns a transaction down. */
export class Refusal extends Error {}

/**
 * Counted from the latest block's timestamp, not from the clock: 86,400,000 ms ahead is still
 * accepted, one more is not.
 */
const MAX_VALIDITY_MS = 24 * 60 * 60 * 1000;

/** The raw part's tag and length, the signature, and room for the result. */
const ENVELOPE_BYTES = 3 + 67 + 64;

/** Checks a transaction as the network would, moves the money and says what it cost. */
export function applyTransaction(
  ledger: Ledger,
  transaction: SignedTransaction,
  latest: Block,
): Receipt {
  const raw = hexToBytes(transaction.raw_data_hex);
  const decoded = decodeTransaction(transaction.raw_data_hex);
  const stated = transaction.raw_data.contract[0].parameter.value;
  // The id is the hash of the raw bytes, which ties the signature to them. Target and amount are
  // taken from these bytes; of the readable half only the owner is compared.
  const idMatches = bytesToHex(sha256(raw)) === transaction.txID;
  if (!idMatches || stated.owner_address !== decoded.owner) throw new Refusal('OTHER_ERROR');
  if (recoverSigner(transaction) !== decoded.owner) throw new Refusal('SIGERROR');
  if (!isKnownReference(decoded.refBlockBytes, decoded.refBlockHash, latest)) {
    throw new Refusal('TAPOS_ERROR');
  }
  const timeLeft = decoded.expiration - latest.timestamp;
  if (timeLeft <= 0 || timeLeft > MAX_VALIDITY_MS) {
    throw new Refusal('TRANSACTION_EXPIRATION_ERROR');
  }
  const size = raw.length + ENVELOPE_BYTES;
  return decoded.contractType === 'TransferContract'
    ? transferCoins(ledger, decoded, size)
    : callContract(ledger, decoded, size);
}

function recoverSigner({ txID, signature }: SignedTransaction): string {
  const bytes = hexToBytes(signature[0] ?? '');
  if (bytes.length !== 65) throw new Refusal('SIGERROR');
  // The signature arrives with its recovery byte last, but the library wants it first.
  const recovered = Uint8Array.of(bytes[64] ?? 0, ...bytes.subarray(0, 64));
  // The id is already a SHA-256 hash, so hashing it again would recover a different key.
  const key = secp256k1.recoverPublicKey(recovered, hexToBytes(txID), { prehash: false });
  const uncompressed = secp256k1.Point.fromBytes(key).toBytes(false);
  // A Tron address is the byte 41 and the last 20 bytes of the Keccak hash of the public key,
  // without the key's leading format byte.
  return `41${bytesToHex(keccak_256(uncompressed.subarray(1)).subarray(-20))}`;
}

function transferCoins(ledger: Ledger, transaction: DecodedTransaction, size: number): Receipt {
  const { owner, target, amount } = transaction;
  const sender = ledger.accounts.get(owner);
  // Must be asked before openAccount below creates the target. Opening an account has a fixed
  // price that replaces the bandwidth fee and leaves the free bandwidth alone.
  const opensAccount = !ledger.accounts.has(target);
  const fee = opensAccount
    ? BigInt(FEES.getCreateNewAccountFeeInSystemContract + FEES.getCreateAccountFee)
    : bandwidthFee(ledger, owner, size);
  // The balance has to cover amount and fee together: 100 with a fee of 1 can send 99 at most.
  if (!sender || amount <= 0n || owner === target || sender.balance < amount + fee) {
    throw new Refusal('CONTRACT_VALIDATE_ERROR');
  }
  if (!opensAccount) spendBandwidth(ledger, owner, size);
  sender.balance -= amount + fee;
  ledger.openAccount(target).balance += amount;
  return { fee, result: '' };
}

function callContract(ledger: Ledger, transaction: DecodedTransaction, size: number): Receipt {
  const { owner, target: contract, callData, feeLimit } = transaction;
  const sender = ledger.accounts.get(owner);
  // Only a token transfer is accepted: the call must start with the selector of
  // transfer(address,uint256) and go to a token the ledger knows.
  const isTransfer = callData.startsWith('a9059cbb') && ledger.tokens.has(contract);
  const validFeeLimit = feeLimit > 0n && feeLimit <= BigInt(FEES.getMaxFeeLimit);
  if (!sender || !isTransfer || !validFeeLimit) throw new Refusal('CONTRACT_VALIDATE_ERROR');
  // Worked out before the bandwidth is spent, since spending it changes the answer.
  const bandwidth = bandwidthFee(ledger, owner, size);
  if (sender.balance < bandwidth) throw new Refusal('BANDWITH_ERROR');
  spendBandwidth(ledger, owner, size);

  // Skips the selector's eight digits and leaves the two arguments.
  const { to, amount } = readTransferArguments(callData.slice(8));
  const energy = ledger.transferEnergy(contract, owner, to, amount);
  // Undefined energy means that the token refuses the transfer; the price is then 0 and only
  // bandwidth is charged.
  const price = BigInt((energy ?? 0) * FEES.getEnergyFee);
  let affordable = sender.balance - bandwidth;
  // The fee limit caps the energy but not the bandwidth. With a price of 13, a limit of 10 and 50
  // left, the call runs out of energy, costs 10 plus bandwidth and moves no token.
  if (affordable > feeLimit) affordable = feeLimit;
  const outOfEnergy = price > affordable;
  const fee = bandwidth + (outOfEnergy ? affordable : price);
  // Charged for all three results, so it has to stay above the early returns.
  sender.balance -= fee;
  if (energy === undefined) return { fee, result: 'REVERT' };
  if (outOfEnergy) return { fee, result: 'OUT_OF_ENERGY' };
  ledger.moveToken(contract, owner, to, amount);
  const transfer = traceTransfer(ledger, { contract, from: owner, to, amount });
  return { fee, result: 'SUCCESS', transfer };
}

/**
 * All or nothing: a transaction that doesn't fit into what is left pays for its whole size and
 * uses none of the allowance.
 */
function hasFreeBandwidth(ledger: Ledger, owner: string, size: number): boolean {
  const used = ledger.accounts.get(owner)?.freeBandwidthUsed ?? 0;
  return used + size <= FREE_BANDWIDTH;
}

function bandwidthFee(ledger: Ledger, owner: string, size: number): bigint {
  return hasFreeBandwidth(ledger, owner, size) ? 0n : BigInt(size * FEES.getTransactionFee);
}

function spendBandwidth(ledger: Ledger, owner: string, size: number): void {
  const account = ledger.accounts.get(owner);
  if (account && hasFreeBandwidth(ledger, owner, size)) account.freeBandwidthUsed += size;
}
