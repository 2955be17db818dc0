import { bytesToHex } from '@noble/hashes/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';
import { keyValue } from '@/platform/key-value/keyValue';

interface IntentFormat<Intent> {
  /** "order" gives messages like "Ticket order intent changed". */
  name: string;
  /** Stands before the owner in the key, as in "zant.ticket.order.v1:". */
  prefix: string;
  /** Rejects what doesn't fit. */
  parse: (text: string) => Intent;
  toText: (intent: Intent) => string;
  /** The messages of kinds that have codes of their own. */
  failures?: { save: string; clear: string };
}

export interface IntentStore<Intent> {
  /** Null when nothing is kept. */
  read: () => Intent | null;
  save: (intent: Intent) => void;
  /** With `expected`, another intent that was stored meanwhile stays. */
  clear: (expected?: Intent) => void;
}

/**
 * Keeps what a user asked for until its outcome is known; one intent for each owner, or for each
 * `ending` that the owner's key is given.
 */
export function createIntentStore<Intent>(
  format: IntentFormat<Intent>,
): (owner: string, ending?: string) => IntentStore<Intent> {
  const { name, prefix, parse, toText } = format;
  const failures = format.failures ?? {
    save: `Ticket ${name} intent storage failed`,
    clear: `Ticket ${name} intent changed`,
  };
  return (owner, ending = '') => {
    const key = prefix + encodeURIComponent(owner) + ending;
    return {
      read: () => {
        const text = keyValue.get(key);
        return text === null ? null : parse(text);
      },
      save: (intent) => {
        const text = toText(intent);
        keyValue.set(key, text);
        if (keyValue.get(key) !== text) throw new Error(failures.save);
      },
      clear: (expected) => {
        const text = keyValue.get(key);
        if (expected !== undefined && text !== null && text !== toText(expected)) {
          throw new Error(failures.clear);
        }
        keyValue.remove(key);
      },
    };
  };
}

/** A new id for a request, as in "to-" and 32 hex digits. */
export function createRequestId(prefix: string, bytes = 16): string {
  return prefix + bytesToHex(platformCrypto.randomBytes(bytes));
}
