import type { ImCapabilities } from '@/im/requests/capabilityRecord';

/** While the rights are being read anew, a running call goes on. */
export function areCallsEnabled(
  mayCall: boolean | undefined,
  { governanceVersion, rtc, privateCalls }: ImCapabilities,
  hasCall: boolean,
): boolean {
  return mayCall === true && ((rtc && privateCalls) || (hasCall && governanceVersion === null));
}
