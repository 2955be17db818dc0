import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { clock } from '@/platform/clock/clock';
import { readPelvastraLaunchTicket } from './launchUrl';
import type { PelvastraLaunch } from './types';

const WINDOW_MS = 300_000;
const CAPACITY = 256;

/**
 * Remembers the tickets that were opened lately, as digests, and says no to each that comes again.
 * While the table is full every new ticket is refused.
 */
export function createPelvastraTicketGuard(): (launch: PelvastraLaunch) => boolean {
  const expiries = new Map<string, number>();
  return (launch) => {
    const token = readPelvastraLaunchTicket(launch)?.ssoToken.trim();
    if (!token) return false;
    const now = clock.now();
    for (const [digest, expiry] of expiries) if (expiry <= now) expiries.delete(digest);
    const digest = bytesToHex(sha256(utf8ToBytes(token)));
    if (expiries.has(digest) || expiries.size >= CAPACITY) return false;
    expiries.set(digest, now + WINDOW_MS);
    return true;
  };
}
