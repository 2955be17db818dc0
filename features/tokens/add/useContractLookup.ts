import { useEffect, useEffectEvent, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { Network } from '@/config/network';
import { isTron } from '@/config/networkFamilies';
import type { TokenFields } from '@/wallet/db/tokenCatalogue';
import { validateTokenContractAddress } from './contractAddress';
import { readContractToken } from './readContractToken';

interface ContractLookupQuery {
  /** "" for none. */
  address: string;
  network?: Network;
  /** "" without an account. */
  accountAddress: string;
  fromSwap: boolean;
}

interface ContractLookup {
  status: 'idle' | 'loading' | 'invalid_format' | 'not_found';
  /** What the user may add, and the address that it was looked up by. */
  found: { token: TokenFields; address: string } | null;
  /** The token's own texts until the user changes them. */
  name: string;
  symbol: string;
}

const NOTHING: ContractLookup = { status: 'idle', found: null, name: '', symbol: '' };

/** Reads the token at an address; only the newest address, network and account count. */
export function useContractLookup(query: ContractLookupQuery) {
  const { address, network, accountAddress, fromSwap } = query;
  const [lookup, setLookup] = useState(NOTHING);

  const read = useEffectEvent(async (chosen: Network, signal: AbortSignal) => {
    // The texts of a token found before are not for another one that tells no name.
    const typed = lookup.found ? NOTHING : lookup;
    // It stays in view until there is an answer.
    setLookup((shown) => ({ ...shown, status: 'loading' }));
    const token = await readContractToken({
      address,
      network: chosen,
      accountAddress,
      fromSwap,
      typed,
      signal,
    }).catch((error) => {
      captureError(error, { context: 'resolve_token_info', network: chosen });
      return null;
    });
    if (signal.aborted) return;
    setLookup(
      token
        ? { status: 'idle', found: { token, address }, name: token.name, symbol: token.symbol }
        : { ...NOTHING, status: 'not_found' },
    );
  });

  useEffect(() => {
    if (!address || !network) {
      setLookup(NOTHING);
    } else if (!validateTokenContractAddress(address, network).isValid) {
      setLookup({ ...NOTHING, status: 'invalid_format' });
    } else if (isTron(network) && !accountAddress) {
      setLookup(NOTHING);
    } else {
      const run = new AbortController();
      void read(network, run.signal);
      return () => run.abort();
    }
  }, [address, network, accountAddress]);

  return {
    ...lookup,
    setName: (name: string) => setLookup((shown) => ({ ...shown, name })),
    setSymbol: (symbol: string) => setLookup((shown) => ({ ...shown, symbol })),
  };
}
