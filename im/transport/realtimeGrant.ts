import { parseUrl } from '@/config/parseUrl';
import { clock } from '@/platform/clock/clock';
import { imRequestFailureStatus } from '../requests/requestRecovery';
import type { ImTransportGrant } from '../requests/transportGrant';
import { getTransportSession } from '../requests/transportRequests';

const PROVIDER = 'wukongim';
const LEASE = /^\?lease=[0-9a-f]{64}$/;
const MAX_LEASE_MS = 330_000;

const MIN_RENEWAL_MS = 1000;

const INSECURE_ENDPOINT = 'IM_TRANSPORT_INSECURE_ENDPOINT';

function leaseLeft({ leaseExpiresAt }: ImTransportGrant): number {
  return Date.parse(leaseExpiresAt) - clock.now();
}

export function hasLeaseEnded(grant: ImTransportGrant): boolean {
  return leaseLeft(grant) <= 0;
}

/** Some time before the lease ends; by chance, so that not all phones ask at once. */
export function renewalDelay(grant: ImTransportGrant): number {
  const left = leaseLeft(grant);
  const lead = Math.min(20_000 + Math.random() * 10_000, left / 5);
  return Math.max(MIN_RENEWAL_MS, left - lead);
}

/** Lets only an encrypted connection with a fresh lease pass. No error tells the address: it holds the lease. */
export function requireValidGrant(grant: ImTransportGrant): void {
  const url = parseUrl(grant.websocketUrl);
  if (!url) throw new TypeError('Invalid URL');
  const left = leaseLeft(grant);
  const isValid =
    grant.provider === PROVIDER &&
    grant.userId !== '' &&
    grant.token !== '' &&
    url.protocol === 'wss:' &&
    url.username === '' &&
    url.password === '' &&
    url.hash === '' &&
    LEASE.test(url.search) &&
    left > 0 &&
    left <= MAX_LEASE_MS;
  if (!isValid) throw new Error(INSECURE_ENDPOINT);
}

export async function fetchGrant(signal: AbortSignal): Promise<ImTransportGrant> {
  const grant = await getTransportSession(signal);
  requireValidGrant(grant);
  return grant;
}

/** Whether asking for a grant again is of no use. */
export function isRefusal(failure: unknown): boolean {
  const status = imRequestFailureStatus(failure);
  const isInsecure = failure instanceof Error && failure.message === INSECURE_ENDPOINT;
  return status === 401 || status === 403 || isInsecure;
}
