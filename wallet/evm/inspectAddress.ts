import { getAddress, type Hex } from 'viem';
import type { EvmClient } from './client';

export type EvmAddressKind = 'account' | 'contract' | 'proxy';

/** Where proxies keep their target or the beacon that names it (EIP-1967). */
const PROXY_SLOTS: readonly Hex[] = [
  '0x360894a13ba1a3210667c828492db98dca3e2076cc3735a920a3ca505d382bbc',
  '0xa3f0ad74e5423aebfd80d3ef4346578335a9a72aeaee59ff6cb3582b35133d50',
];
/** A contract that hands every call on to one fixed target (EIP-1167). */
const MINIMAL_PROXY = /^0x363d3d373d3d3d363d73[0-9a-f]{40}5af43d82803e903d91602b57fd5bf3$/;
/** An account that lends its address a contract's code (EIP-7702). */
const DELEGATION = /^0xef0100[0-9a-f]{40}$/;

export async function inspectEvmAddress(
  client: EvmClient,
  address: string,
): Promise<EvmAddressKind> {
  const target = getAddress(address);
  const code = (await client.getCode({ address: target }))?.toLowerCase();
  if (!code || code === '0x' || DELEGATION.test(code)) return 'account';
  if (MINIMAL_PROXY.test(code)) return 'proxy';
  const slots = await Promise.all(
    PROXY_SLOTS.map((slot) => client.getStorageAt({ address: target, slot })),
  );
  return slots.some((word) => word && BigInt(word) !== 0n) ? 'proxy' : 'contract';
}
