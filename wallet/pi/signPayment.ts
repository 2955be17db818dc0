import { ed25519 } from '@noble/curves/ed25519.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import type { PiAsset } from './assetAddress';
import { parsePiPrivateKey } from './keys';
import { decodeStrKey } from './strKey';
import { opaque, uint32, uint64, variableOpaque } from './xdr';

export interface PiPayment {
  /** A "G…" address. */
  destination: string;
  /** Ten-millionths. */
  amount: bigint;
  /** Absent for Pi itself. */
  asset?: PiAsset;
  /** At most 28 bytes; none when empty. */
  memo: string;
  /** Stroops. */
  fee: bigint;
  /** One more than the sender's latest. */
  sequence: bigint;
  /** Seconds since the Unix epoch. */
  validUntil: number;
}

export interface SignedPiTransaction {
  /** Known before anything is sent. */
  hash: string;
  /** The signed transaction as base64 text. */
  envelope: string;
}

const ENVELOPE_TYPE_TRANSACTION = 2;
const PRECONDITION_TIME = 1;
const MEMO_TEXT = 1;
const OPERATION_PAYMENT = 1;
const ASSET_CODE_4 = 1;
const ASSET_CODE_12 = 2;
const NONE = uint32(0);

/**
 * Writes the few fields that a payment has by hand: the Stellar client library needs a complete
 * Buffer, which the phone's JavaScript engine does not give it.
 */
export function signPiPayment(
  payment: PiPayment,
  privateKey: string,
  networkPassphrase: string,
): SignedPiTransaction {
  const key = parsePiPrivateKey(privateKey);
  const publicKey = ed25519.getPublicKey(key);
  const transaction = encodeTransaction(payment, publicKey);
  const type = uint32(ENVELOPE_TYPE_TRANSACTION);
  const hash = sha256(concatBytes(sha256(utf8ToBytes(networkPassphrase)), type, transaction));
  const signature = variableOpaque(ed25519.sign(hash, key));
  const signatures = concatBytes(uint32(1), publicKey.subarray(-4), signature);
  return {
    hash: bytesToHex(hash),
    envelope: base64.encode(concatBytes(type, transaction, signatures)),
  };
}

function encodeTransaction(payment: PiPayment, source: Uint8Array): Uint8Array {
  const { memo } = payment;
  return concatBytes(
    encodeAccount(source),
    uint32(Number(payment.fee)),
    uint64(payment.sequence),
    uint32(PRECONDITION_TIME),
    uint64(0n),
    uint64(BigInt(payment.validUntil)),
    memo ? concatBytes(uint32(MEMO_TEXT), variableOpaque(utf8ToBytes(memo))) : NONE,
    uint32(1),
    encodeOperation(payment),
    NONE,
  );
}

function encodeOperation({ destination, asset, amount }: PiPayment): Uint8Array {
  return concatBytes(
    NONE,
    uint32(OPERATION_PAYMENT),
    encodeAccount(addressToKey(destination)),
    asset ? encodeAsset(asset) : NONE,
    uint64(amount),
  );
}

function encodeAsset({ code, issuer }: PiAsset): Uint8Array {
  const isShort = code.length <= 4;
  return concatBytes(
    uint32(isShort ? ASSET_CODE_4 : ASSET_CODE_12),
    opaque(utf8ToBytes(code), isShort ? 4 : 12),
    encodeAccount(addressToKey(issuer)),
  );
}

/** The leading zero says that it is an ed25519 key. */
function encodeAccount(publicKey: Uint8Array): Uint8Array {
  return concatBytes(NONE, publicKey);
}

function addressToKey(address: string): Uint8Array {
  const key = decodeStrKey('address', address);
  if (!key) throw new Error('Invalid Pi address');
  return key;
}
