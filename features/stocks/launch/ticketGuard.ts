import { clock } from '@/platform/clock/clock';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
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
    const digest = sha256Hex(token);
    if (expiries.has(digest) || expiries.size >= CAPACITY) return false;
    expiries.set(digest, now + WINDOW_MS);
    return true;
  };
}
