/**
 * Tells whether a text is an IPv4 network of the form a.b.c.0/24 or an IPv6 one ending in /56.
 */
const MAX_LENGTH = 128;
const IPV4_NETWORK = /^(0|[1-9]\d{0,2})\.(0|[1-9]\d{0,2})\.(0|[1-9]\d{0,2})\.0\/24$/;
const IPV6_NETWORK = /^([\da-f:]+)\/56$/i;
const IPV6_GROUP = /^[\da-f]{1,4}$/i;

/** The network that a phone is in, as coarsely as the service keeps it. */
export function validSecurityNetwork(value: unknown): value is string {
  if (typeof value !== 'string' || value.length > MAX_LENGTH) return false;
  const ipv4 = IPV4_NETWORK.exec(value);
  // The pattern allows up to 999, so 256 is caught here.
  if (ipv4) return ipv4.slice(1).every((part) => Number(part) <= 255);
  const address = IPV6_NETWORK.exec(value)?.[1];
  return address !== undefined && isIpv6Address(address);
}

function isIpv6Address(address: string): boolean {
  const halves = address.split('::');
  const groups = halves.flatMap((half) => (half === '' ? [] : half.split(':')));
  // `2001:db8::` gives two halves and two groups; the gap must stand for at least one group, hence
  // fewer than 8. A stray colon leaves an empty group, which fails below.
  const isComplete = halves.length === 2 ? groups.length < 8 : groups.length === 8;
  return halves.length <= 2 && isComplete && groups.every((group) => IPV6_GROUP.test(group));
}
