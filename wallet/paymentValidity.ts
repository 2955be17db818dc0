/**
 * How long a signed payment may wait for its block, on the chains whose payments run out: after that
 * no block takes it any more.
 */
export const TRON_VALIDITY_MS = 90_000;
export const PI_VALIDITY_MS = 60_000;
