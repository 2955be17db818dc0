/*
 * Builds an unsigned Tron transaction twice over from the same values: as JSON for the node and as
 * protobuf bytes, whose SHA-256 is the transaction's id. `buildTronTransaction` validates the
 * block, lets `coinContract` or `tokenContract` describe the payment in both forms, and adds the
 * block reference and the times. The two forms must agree field by field, since the signature
 * covers the id and thus the bytes. The same input gives the same id, so the block's timestamp is
 * what a caller varies to tell equal payments apart.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import type { Network } from '@/config/network';
import { TRON_VALIDITY_MS } from '@/wallet/paymentValidity';
import { tronAddressToHex, tronAddressToWord } from './address';
import { assertTokenAmount } from './amount';
import { bytesField, varintField } from './protobuf';

export interface TronTransfer {
  network: Network;
  fromAddress: string;
  toAddress: string;
  /** Sun, or the token's smallest unit. */
  amount: bigint;
  /** Present for a TRC-20 token, absent for TRX. */
  contractAddress?: string;
}

export interface TronBlockRef {
  id: string;
  timestamp: number;
}

interface TransferValue {
  owner_address: string;
  to_address: string;
  amount: number;
}

interface TriggerValue {
  owner_address: string;
  contract_address: string;
  data: string;
}

interface TronContract {
  type: 'TransferContract' | 'TriggerSmartContract';
  parameter: { type_url: string; value: TransferValue | TriggerValue };
}

export interface TronRawData {
  ref_block_bytes: string;
  ref_block_hash: string;
  expiration: number;
  timestamp: number;
  fee_limit?: number;
  contract: [TronContract];
}

export interface TronTransaction {
  txID: string;
  raw_data: TronRawData;
  raw_data_hex: string;
  /** Bytes that the signed transaction takes on the chain. */
  bandwidth: number;
}

/**
 * TRX amounts and fee limits become JSON numbers, which are exact up to here.
 */
const MAX_SAFE = BigInt(Number.MAX_SAFE_INTEGER);
const TRANSFER_SELECTOR = 'a9059cbb';
/** One 65-byte signature with its tag and length, and the node's allowance for the result. */
const SIGNATURE_AND_RESULT_BYTES = 67 + 64;

/** A block as a reference for new transactions, or "TRON_BLOCK_INVALID". */
export function parseTronBlockRef(id: unknown, timestamp: unknown): TronBlockRef {
  const validId = typeof id === 'string' && /^[0-9a-f]{64}$/i.test(id);
  const validTime = typeof timestamp === 'number' && Number.isSafeInteger(timestamp);
  // Id and time may come straight from a node's reply, hence the `unknown` parameters and the full
  // check.
  if (!validId || !validTime || timestamp <= 0) throw new Error('TRON_BLOCK_INVALID');
  return { id, timestamp };
}

/** The arguments of "transfer(address,uint256)". */
export function tronTransferParameter(toAddress: string, amount: bigint): string {
  assertTokenAmount(amount);
  // An amount of 25 is 19 in hexadecimal, preceded by 62 zeros to fill a 32-byte word.
  return tronAddressToWord(toAddress) + amount.toString(16).padStart(64, '0');
}

export function buildTronTransaction(
  transfer: TronTransfer,
  block: TronBlockRef,
  feeLimit: bigint,
): TronTransaction {
  const { id, timestamp } = parseTronBlockRef(block.id, block.timestamp);
  // Compares with undefined, so a malformed contract address takes the token path and is refused
  // there instead of being paid out as TRX.
  const { contract, encoded } =
    transfer.contractAddress === undefined
      ? coinContract(transfer)
      : tokenContract(transfer, transfer.contractAddress);
  const hasFeeLimit = contract.type === 'TriggerSmartContract';
  // For a TRX transfer `feeLimit` is ignored, so callers may pass 0.
  if (hasFeeLimit && (feeLimit < 1n || feeLimit > MAX_SAFE)) {
    throw new Error('TRON_FEE_LIMIT_INVALID');
  }

  const blockId = id.toLowerCase();
  // The first 8 bytes of a block id hold its height. `ref_block_bytes` takes the last two of them
  // (digits 12 to 15) and `ref_block_hash` the 8 bytes after them.
  const raw_data: TronRawData = {
    ref_block_bytes: blockId.slice(12, 16),
    ref_block_hash: blockId.slice(16, 32),
    expiration: timestamp + TRON_VALIDITY_MS,
    timestamp,
    ...(hasFeeLimit && { fee_limit: Number(feeLimit) }),
    contract: [contract],
  };
  // Field numbers come from Tron's protobuf schema and are written in ascending order. Another
  // order or a field left out would change the hash, and with it the id that gets signed.
  const raw = concatBytes(
    bytesField(1, hexToBytes(raw_data.ref_block_bytes)),
    bytesField(4, hexToBytes(raw_data.ref_block_hash)),
    varintField(8, raw_data.expiration),
    bytesField(11, encoded),
    varintField(14, raw_data.timestamp),
    ...(hasFeeLimit ? [varintField(18, feeLimit)] : []),
  );
  // `raw` is wrapped as field 1 just to measure it, because the signed transaction holds it with a
  // tag and a length.
  return {
    txID: bytesToHex(sha256(raw)),
    raw_data,
    raw_data_hex: bytesToHex(raw),
    bandwidth: bytesField(1, raw).length + SIGNATURE_AND_RESULT_BYTES,
  };
}

interface EncodedContract {
  contract: TronContract;
  encoded: Uint8Array;
}

function coinContract({ fromAddress, toAddress, amount }: TronTransfer): EncodedContract {
  const owner_address = tronAddressToHex(fromAddress);
  const to_address = tronAddressToHex(toAddress);
  // Unlike a token amount, this one is bounded by what `Number(amount)` below can hold exactly.
  if (amount < 1n || amount > MAX_SAFE) throw new Error('TRON_AMOUNT_INVALID');
  return packContract(
    'TransferContract',
    1,
    { owner_address, to_address, amount: Number(amount) },
    bytesField(1, hexToBytes(owner_address)),
    bytesField(2, hexToBytes(to_address)),
    varintField(3, amount),
  );
}

function tokenContract(transfer: TronTransfer, contractAddress: string): EncodedContract {
  const owner_address = tronAddressToHex(transfer.fromAddress);
  // 4 bytes of selector and two 32-byte words make 68 bytes of call data. The recipient appears
  // nowhere else: the transaction itself names the token contract.
  const data = TRANSFER_SELECTOR + tronTransferParameter(transfer.toAddress, transfer.amount);
  const contract_address = tronAddressToHex(contractAddress);
  return packContract(
    'TriggerSmartContract',
    31,
    { owner_address, contract_address, data },
    bytesField(1, hexToBytes(owner_address)),
    bytesField(2, hexToBytes(contract_address)),
    bytesField(4, hexToBytes(data)),
  );
}

/**
 * `value` and `fields` must describe the same contents, and `typeNumber` must match `type`;
 * nothing here compares them.
 */
function packContract(
  type: TronContract['type'],
  typeNumber: number,
  value: TransferValue | TriggerValue,
  ...fields: Uint8Array[]
): EncodedContract {
  const type_url = `type.googleapis.com/protocol.${type}`;
  // The layout of a protobuf `Any`: the type's URL first, then the encoded message.
  const parameter = concatBytes(
    bytesField(1, utf8ToBytes(type_url)),
    bytesField(2, concatBytes(...fields)),
  );
  return {
    contract: { type, parameter: { type_url, value } },
    encoded: concatBytes(varintField(1, typeNumber), bytesField(2, parameter)),
  };
}
