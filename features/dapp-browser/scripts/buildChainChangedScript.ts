import { literal, pageScript } from './pageScript';

interface ChainChange {
  /** Empty for a site that isn't connected. */
  currentEvmAddress: string;
  /** "0x38" and the like; there is no script for anything else. */
  newChainId: string;
  origin?: string;
}

export function buildChainChangedScript(change: ChainChange): string {
  const { currentEvmAddress, newChainId, origin } = change;
  if (!/^0x[0-9a-f]+$/i.test(newChainId)) return '';
  return pageScript(
    `const provider = window.ethereum;
    if (!provider) return;
    const chainId = ${literal(newChainId)};
    const isNew = provider.chainId !== chainId;
    provider.chainId = chainId;
    provider.selectedAddress = ${literal(currentEvmAddress || null)};
    if (isNew) provider.emit('chainChanged', chainId);`,
    { origin },
  );
}
