/*
 * Turns an unchecked answer into a record of what is open, or into one shared closed record when
 * the answer breaks a rule. Flags for calls and live are also narrowed by the build's switches and
 * the phone's module. The closed record is frozen and returned as the same object, so callers can
 * tell "nothing known" from "known, but nothing open" by reference.
 */
import { isRecord } from '@/api/isRecord';
import { IM_LIVE_ENABLED, IM_PRIVATE_CALLS_ENABLED } from './featureSwitches';

/** What of messaging is open to the user. */
export interface ImCapabilities {
  /** 0 where the service doesn't speak the governance protocol; null while nothing is known. */
  readonly governanceVersion: 0 | 1 | null;
  /**
   * Present only when the service has sent 1.
   */
  readonly groupContextVersion?: 1;
  readonly wallet: boolean;
  readonly redPackets: boolean;
  readonly shop: boolean;
  readonly paidInvitation: boolean;
  readonly shopAppearance: boolean;
  readonly security: boolean;
  readonly rtc: boolean;
  readonly live: boolean;
  readonly privateCalls: boolean;
}

/** Nothing is open. This very record also says that nothing is known. */
export const CLOSED_IM_CAPABILITIES: ImCapabilities = Object.freeze({
  governanceVersion: null,
  wallet: false,
  redPackets: false,
  shop: false,
  paidInvitation: false,
  shopAppearance: false,
  security: false,
  rtc: false,
  live: false,
  privateCalls: false,
});

const REQUIRED = ['wallet', 'redPackets', 'shop', 'paidInvitation', 'shopAppearance'] as const;
const OPTIONAL = ['rtc', 'live', 'privateCalls', 'security'] as const;
/**
 * Either missing or exactly 1: a version 2, and even an explicit 0 or null, makes the whole answer
 * invalid.
 */
const VERSIONS = ['governanceVersion', 'groupContextVersion'] as const;

/** An answer that breaks a rule opens nothing. */
export function parseImCapabilities(
  raw: unknown,
  isGovernanceRequired = false,
  isRtcAvailable = true,
): ImCapabilities {
  // The required flags must be real booleans, while optional ones may be missing and then count as
  // false.
  const isValid =
    isRecord(raw) &&
    REQUIRED.every((name) => typeof raw[name] === 'boolean') &&
    OPTIONAL.every((name) => raw[name] === undefined || typeof raw[name] === 'boolean') &&
    VERSIONS.every((name) => raw[name] === undefined || raw[name] === 1) &&
    (!isGovernanceRequired || raw.governanceVersion === 1);
  if (!isValid) return CLOSED_IM_CAPABILITIES;
  // rtc needs at least one of the two uses below. With no native module both are false, so an
  // answer of rtc: true still gives rtc: false.
  const hasLive = isRtcAvailable && IM_LIVE_ENABLED;
  const hasPrivateCalls = isRtcAvailable && IM_PRIVATE_CALLS_ENABLED;
  return {
    governanceVersion: raw.governanceVersion === 1 ? 1 : 0,
    ...(raw.groupContextVersion === 1 && { groupContextVersion: 1 }),
    wallet: raw.wallet === true,
    redPackets: raw.redPackets === true,
    shop: raw.shop === true,
    paidInvitation: raw.paidInvitation === true,
    shopAppearance: raw.shopAppearance === true,
    security: raw.security === true,
    rtc: (hasLive || hasPrivateCalls) && raw.rtc === true,
    live: hasLive && raw.live === true,
    privateCalls: hasPrivateCalls && raw.privateCalls === true,
  };
}

/**
 * Names are taken from both records, so a groupContextVersion that only one of them has makes them
 * differ.
 */
export function isSameCapabilities(one: ImCapabilities, other: ImCapabilities): boolean {
  const names = Object.keys({ ...one, ...other }) as (keyof ImCapabilities)[];
  return names.every((name) => one[name] === other[name]);
}
