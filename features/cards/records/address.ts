import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import { invalid } from './values';

/** In checksum form, whatever was sent. Stands apart: the home's tile needs no chain library. */
export function address(value: unknown): `0x${string}` {
  return parsePayableAddress(value) ?? invalid();
}
