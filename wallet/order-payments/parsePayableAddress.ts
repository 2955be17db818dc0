import { type Address, getAddress, isAddress, zeroAddress } from 'viem';

/** The checksum form of an address that a service names, in any letter case; null if none can be paid. */
export function parsePayableAddress(value: unknown): Address | null {
  const isPayable =
    typeof value === 'string' && isAddress(value, { strict: false }) && value !== zeroAddress;
  return isPayable ? getAddress(value) : null;
}
