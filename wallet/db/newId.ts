import { v7 } from 'uuid';
import { clock } from '@/platform/clock/clock';
import { platformCrypto } from '@/platform/crypto/crypto';

let lastMilliseconds = 0;
let sequence = 0;

/** A UUID of version 7: ids sort in the order in which they were made. */
export function newId(): string {
  const now = clock.now();
  sequence = now > lastMilliseconds ? 0 : sequence + 1;
  lastMilliseconds = Math.max(now, lastMilliseconds);
  return v7({ msecs: lastMilliseconds, seq: sequence, random: platformCrypto.randomBytes(16) });
}
