/*
 * Estimates a message's size by walking its members, and remembers the result for the message
 * object, so later changes to that object aren't counted. An object reached twice is counted once,
 * which also ends cycles. For example, {a: 1} comes to 64 for the object, 18 for its key and 8 for
 * the number: 90.
 */
import type { NativeImMessage } from './nativeImMessage';

/** 512 KiB: larger messages aren't kept. */
export const MAX_MESSAGE_BYTES = 524_288;
const MAX_VALUES = 16_384;
const MAX_DEPTH = 24;

const sizes = new WeakMap<NativeImMessage, number>();

/**
 * Roughly what a message takes in memory. Above `MAX_MESSAGE_BYTES` the number only says that it is too
 * large: counting stops there.
 */
export function nativeImMessageBytes(message: NativeImMessage): number {
  const known = sizes.get(message);
  if (known !== undefined) return known;
  const size = measure(message);
  sizes.set(message, size);
  return size;
}

function measure(message: NativeImMessage): number {
  const seen = new Set<object>();
  let total = 0;
  let values = 0;

  function add(value: unknown, depth: number): void {
    if (total > MAX_MESSAGE_BYTES) return;
    values += 1;
    // Infinity passes the limit at once, so a message with too many values or too deep a nesting
    // counts as too large, and each later call returns at the top.
    if (values > MAX_VALUES || depth > MAX_DEPTH) total = Number.POSITIVE_INFINITY;
    else if (typeof value === 'string') total += textBytes(value);
    else if (typeof value !== 'object' || value === null) total += 8;
    else if (!seen.has(value)) addMembers(value, depth);
  }

  function addMembers(container: object, depth: number): void {
    seen.add(container);
    total += 64;
    const members: readonly [string, unknown][] = Object.entries(container);
    for (const [key, member] of members) {
      if (total > MAX_MESSAGE_BYTES) return;
      total += textBytes(key);
      add(member, depth + 1);
    }
  }

  add(message, 0);
  return total;
}

function textBytes(text: string): number {
  return text.length * 2 + 16;
}
