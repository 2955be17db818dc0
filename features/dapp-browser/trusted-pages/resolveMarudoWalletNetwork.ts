/*
 * Chooses the Pi network by the host of a page's address, test hosts before production ones. The
 * path plays no part, and an address that isn't plain https gives null.
 */
import {
  MARUDO_PRODUCTION_HOSTS,
  MARUDO_TEST_HOST,
  PRODUCTION_ACTIVITY_ORIGIN,
  TEST_ACTIVITY_ORIGIN,
} from '@/config/deployment';
import { Network } from '@/config/network';
import { parseUrl } from '@/config/parseUrl';
import { parsePlainHttpsUrl } from './parsePlainHttpsUrl';

const hostOf = (origin: string) => parseUrl(origin)?.host;
const TEST_HOSTS = [MARUDO_TEST_HOST, hostOf(TEST_ACTIVITY_ORIGIN)];
const PRODUCTION_HOSTS = [...MARUDO_PRODUCTION_HOSTS, hostOf(PRODUCTION_ACTIVITY_ORIGIN)];

/** The Pi network that a mining page pays out on; null for any other page. */
export function resolveMarudoWalletNetwork(url: string): Network.PI | Network.PI_TESTNET | null {
  const host = parsePlainHttpsUrl(url)?.host;
  // Must come before the lookups: hostOf gives undefined for an origin that can't be parsed, and
  // `includes` would match it.
  if (host === undefined) return null;
  if (TEST_HOSTS.includes(host)) return Network.PI_TESTNET;
  return PRODUCTION_HOSTS.includes(host) ? Network.PI : null;
}
