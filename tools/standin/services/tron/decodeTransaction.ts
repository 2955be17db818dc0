/*
 * Reads the raw bytes of a Tron transaction in the protobuf wire format, without a schema.
 * `readFields` turns one message into a map from field number to integer or bytes.
 * `decodeTransaction` applies it four times, descending from the transaction to its contract, the
 * contract's parameter and the value inside. Fields that are absent come out as zero or empty.
 */
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js';

/** A transfer as its signed bytes say it, whatever the JSON beside them claims. */
export interface DecodedTransaction {
  refBlockBytes: string;
  refBlockHash: string;
  expiration: number;
  timestamp: number;
  feeLimit: bigint;
  contractType: string;
  owner: string;
  /** The recipient, or the contract that is called. */
  target: string;
  amount: bigint;
  callData: string;
}

type Fields = Map<number, bigint | Uint8Array>;

export function decodeTransaction(rawHex: string): DecodedTransaction {
  const raw = readFields(hexToBytes(rawHex));
  const contract = readFields(bytes(raw, 11));
  const parameter = readFields(bytes(contract, 2));
  const value = readFields(bytes(parameter, 2));
  return {
    refBlockBytes: bytesToHex(bytes(raw, 1)),
    refBlockHash: bytesToHex(bytes(raw, 4)),
    expiration: Number(integer(raw, 8)),
    timestamp: Number(integer(raw, 14)),
    feeLimit: integer(raw, 18),
    contractType: new TextDecoder().decode(bytes(parameter, 1)).split('/protocol.')[1] ?? '',
    owner: bytesToHex(bytes(value, 1)),
    target: bytesToHex(bytes(value, 2)),
    amount: integer(value, 3),
    callData: bytesToHex(bytes(value, 4)),
  };
}

function readFields(message: Uint8Array): Fields {
  const fields: Fields = new Map();
  let position = 0;
  const varint = (): bigint => {
    let value = 0n;
    // Each byte carries seven bits, lowest group first, and a byte below 0x80 is the last. The
    // bytes ac 02 give 0x2c + (2 << 7) = 300.
    for (let shift = 0n; ; shift += 7n) {
      const byte = message[position];
      if (byte === undefined) throw new Error('Message ends too early');
      position += 1;
      value |= BigInt(byte & 0x7f) << shift;
      if (byte < 0x80) return value;
    }
  };
  while (position < message.length) {
    const tag = Number(varint());
    // The lowest three bits are the kind, the rest is the field number: 0x5a is 90, so field 11 of
    // kind 2, a length followed by that many bytes.
    const number = tag >> 3;
    if ((tag & 7) === 0) {
      fields.set(number, varint());
    } else if ((tag & 7) === 2) {
      const length = Number(varint());
      if (position + length > message.length) throw new Error('Message ends too early');
      // This is a view into the message, not a copy. A number that occurs again replaces the
      // earlier value.
      fields.set(number, message.subarray(position, position + length));
      position += length;
    } else {
      throw new Error(`Unknown kind of field: ${tag & 7}`);
    }
  }
  return fields;
}

function bytes(fields: Fields, number: number): Uint8Array {
  const value = fields.get(number);
  return value instanceof Uint8Array ? value : new Uint8Array();
}

function integer(fields: Fields, number: number): bigint {
  const value = fields.get(number);
  return typeof value === 'bigint' ? value : 0n;
}
