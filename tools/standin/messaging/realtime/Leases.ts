/*
 * Hands out leases that let a person open a socket and log in on it, and tells whether one still
 * holds. The id goes into the address and finds the lease when the socket opens; the token is
 * compared later, at login. Connections keep the same lease object and go on asking whether it
 * holds, so changing its expiry reaches open sockets too.
 */
import { randomBytes } from 'node:crypto';
import type { Conditions } from '../../conditions';
import type { Person } from '../people/People';

export type Lease = {
  readonly id: string;
  readonly userId: string;
  readonly token: string;
  expiresAt: number;
};

const ENDPOINT = 'wss://realtime.zanthorel.example/connect';

/** The right to hold a connection for some minutes. */
export class Leases {
  /** Of new leases, in milliseconds; the app takes up to 330000. */
  life = 300_000;
  private readonly leases = new Map<string, Lease>();

  constructor(private readonly conditions: Conditions) {}

  grant({ userId }: Person) {
    const lease: Lease = {
      id: randomBytes(32).toString('hex'),
      userId,
      token: randomBytes(24).toString('base64url'),
      expiresAt: this.conditions.now() + this.life,
    };
    // Earlier leases of the same person stay valid beside the new one.
    this.leases.set(lease.id, lease);
    return {
      provider: 'wukongim',
      userId,
      token: lease.token,
      websocketUrl: `${ENDPOINT}?lease=${lease.id}`,
      leaseExpiresAt: new Date(lease.expiresAt).toISOString(),
    };
  }

  find(id: string): Lease | null {
    const lease = this.leases.get(id);
    return lease && this.holds(lease) ? lease : null;
  }

  /**
   * At the very millisecond of its expiry, a lease no longer holds.
   */
  holds({ expiresAt }: Lease): boolean {
    return expiresAt > this.conditions.now();
  }

  end(): void {
    // Changes the shared objects instead of emptying the map, so that open connections notice at
    // their next tick.
    for (const lease of this.leases.values()) lease.expiresAt = 0;
  }
}
