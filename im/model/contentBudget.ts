import { isRecord } from '@/api/isRecord';

export const IM_CONTENT_MAX_BYTES = 65_536;
const MAX_DEPTH = 8;
const MAX_NODES = 2048;

/**
 * At least as many bytes as the content takes as JSON in UTF-8, told without writing that text. Throws on
 * content that is no plain data, or too large, deep or wide.
 */
export function transportContentBytes(
  content: unknown,
  maxBytes = IM_CONTENT_MAX_BYTES,
  maxDepth = MAX_DEPTH,
  maxNodes = MAX_NODES,
): number {
  if (!isRecord(content)) throw new Error('IM_CONTENT_INVALID');
  const path = new Set<object>();
  let total = 0;
  let nodes = 0;

  function add(value: unknown, depth: number): void {
    nodes += 1;
    if (nodes > maxNodes || depth > maxDepth) throw new Error('IM_CONTENT_STRUCTURE_LIMIT');
    if (value === undefined) return;
    if (typeof value === 'string') total += textBytes(value, maxBytes);
    else if (value === null || typeof value === 'boolean') total += 5;
    else if (typeof value === 'number' && Number.isFinite(value)) total += 24;
    else if (isPlainContainer(value) && !path.has(value)) addContainer(value, depth);
    else throw new Error('IM_CONTENT_INVALID');
    if (total > maxBytes) throw new Error('IM_CONTENT_TOO_LARGE');
  }

  function addContainer(container: readonly unknown[] | Record<string, unknown>, depth: number) {
    path.add(container);
    total += 2;
    if (isList(container)) {
      for (const member of container) {
        total += 1;
        add(member, depth + 1);
      }
    } else {
      for (const key of Object.keys(container)) {
        total += textBytes(key, maxBytes) + 2;
        add(container[key], depth + 1);
      }
    }
    path.delete(container);
  }

  add(content, 0);
  return total;
}

function isList(value: unknown): value is readonly unknown[] {
  return Array.isArray(value);
}

/** Lists and plain objects; no dates, maps or other instances. */
function isPlainContainer(value: unknown): value is readonly unknown[] | Record<string, unknown> {
  if (isList(value)) return true;
  if (!isRecord(value)) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
}

/** Stops counting beyond `limit`, so that a long text costs no more than one that fits. */
function textBytes(text: string, limit: number): number {
  let bytes = 2;
  for (let index = 0; index < text.length && bytes <= limit; index++) {
    const unit = text.charCodeAt(index);
    if (unit < 0x20) bytes += 6;
    else if (unit === 0x22 || unit === 0x5c) bytes += 2;
    else if (unit < 0x80) bytes += 1;
    else if (unit < 0x800) bytes += 2;
    else if (!isSurrogate(unit)) bytes += 3;
    else if (unit < 0xdc00 && isLowSurrogate(text.charCodeAt(index + 1))) {
      bytes += 4;
      index += 1;
    } else bytes += 6;
  }
  return bytes;
}

function isSurrogate(unit: number): boolean {
  return unit >= 0xd800 && unit <= 0xdfff;
}

function isLowSurrogate(unit: number): boolean {
  return unit >= 0xdc00 && unit <= 0xdfff;
}
