/*
 * Gives a thrown value a kind and a short hash, which are recorded in place of its text. Both
 * functions accept a value of any type and fall back to a fixed word when something throws, since
 * they run while a failure is already being handled.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

const SPECIFIC_KINDS = { TypeError, RangeError, ReferenceError, SyntaxError, URIError, EvalError };

/**
 * Stored records are checked against this list too, so a kind missing here would be dropped on
 * loading.
 */
export const ERROR_KINDS = [...Object.keys(SPECIFIC_KINDS), 'Error', 'Unknown'];

export const UNKNOWN_FINGERPRINT = 'unknown';

export function classifyError(error: unknown): string {
  try {
    for (const [name, kind] of Object.entries(SPECIFIC_KINDS)) {
      if (error instanceof kind) return name;
    }
    return error instanceof Error ? 'Error' : 'Unknown';
  } catch {
    return 'Unknown';
  }
}

/** Tells two reports of one fault as such without keeping its text, which may hold private things. */
export function fingerprintError(error: unknown): string {
  try {
    if (typeof error !== 'object' || error === null) return UNKNOWN_FINGERPRINT;
    const prototype: unknown = Object.getPrototypeOf(error);
    // The prototype must be exactly a built-in one: a subclass of Error gets no fingerprint,
    // though classifyError still calls it 'Error'.
    const isPlain = [Error, ...Object.values(SPECIFIC_KINDS)].some(
      (kind) => kind.prototype === prototype,
    );
    const content = [storedText(error, 'message'), storedText(error, 'stack')];
    if (!isPlain || content.every((text) => text === null)) return UNKNOWN_FINGERPRINT;
    // These 24 hex digits are the first 12 bytes of the hash; diagnostics accepts exactly this
    // length.
    return bytesToHex(sha256(utf8ToBytes(JSON.stringify(content)))).slice(0, 24);
  } catch {
    return UNKNOWN_FINGERPRINT;
  }
}

/** Only what the error itself holds: a computed property could run anything. */
function storedText(error: object, name: 'message' | 'stack'): string | null {
  const value: unknown = Object.getOwnPropertyDescriptor(error, name)?.value;
  return typeof value === 'string' ? value : null;
}
