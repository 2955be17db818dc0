/*
 * Turns the text of an address field into a token that can be saved. The text is normalized, then
 * left to settle, and the settled address feeds both the chain lookup and the risk check. What the
 * lookup finds counts as savable only while it still belongs to the address in the field and to
 * the selected network.
 */
import { useState } from 'react';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useSettledText } from '@/ui/toolkit/useSettledText';
import { useWalletSessionTokens } from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { completeToken } from './completeToken';
import {
  normalizeTokenContractAddress,
  normalizeTokenContractAddressInput,
  readLinkedContractAddress,
} from './contractAddress';
import { useContractLookup } from './useContractLookup';
import { useSaveToken } from './useSaveToken';
import { useTokenRisk } from './useTokenRisk';

export function useAddToken() {
  const linkedAddress = useRouteText('contractAddress');
  const fromSwap = useRouteText('fromSwap') === '1';
  const { selectedAccount, selectedNetwork: network } = useSelectedAccount();
  const knownTokens = useWalletSessionTokens();
  const { isSaving, save } = useSaveToken();

  // The initializer runs on the first render only, so a later change of network keeps the text and
  // just looks it up again.
  const [field, setField] = useState(() => readLinkedContractAddress(linkedAddress, network));
  const address = normalizeTokenContractAddress(field);
  const lookupAddress = useSettledText(address);
  const lookup = useContractLookup({
    address: lookupAddress,
    network,
    accountAddress: selectedAccount?.address ?? '',
    fromSwap,
  });
  const risk = useTokenRisk(lookupAddress, network);

  const { status, found, name, symbol } = lookup;
  // The field can be ahead of the settled text, and the lookup keeps the earlier token while it
  // loads; without this comparison a quick tap would save that earlier token.
  const isCurrent = found?.address === address && found.token.network === network;
  const token = status === 'idle' && isCurrent ? found.token : null;

  return {
    network,
    field,
    editField: (text: string) => setField(normalizeTokenContractAddressInput(text)),
    status,
    hasFound: found !== null,
    decimals: found ? String(found.token.decimals) : '',
    name,
    setName: lookup.setName,
    symbol,
    setSymbol: lookup.setSymbol,
    risk,
    canSave: token !== null && !isSaving,
    isSaving,
    save: () => {
      if (token) void save(completeToken(token, { name, symbol, risk }, knownTokens));
    },
  };
}
