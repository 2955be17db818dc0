import { isHexAddress } from '../sources/fieldChecks';
import { normalizeAddress } from '../sources/txDirection';

/** In lower case; empty for anything but an EVM address. */
export function toEvmAddress(text: string | null | undefined): string {
  const address = normalizeAddress(text);
  return isHexAddress(address) ? address : '';
}
