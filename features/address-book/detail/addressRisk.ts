import { skipToken, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import type { Network } from '@/config/network';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { type AddressRisk, checkAddressRisk } from '@/payments/safety/checkAddressRisk';
import { useAppStore } from '@/wallet/store/appStore';
import { parseEvmAddressForAddressBook } from '../rules/storedAddress';

/** One question for each pause in typing. */
const TYPING_PAUSE = 400;

/** The warning about the address in the field; a check that fails warns of nothing. */
export function useAddressRisk(address: string, network: Network): AddressRisk | null {
  const isSwitchedOn = useAppStore((state) => state.aiTradingBetaEnabled);
  const settled = useSettledText(address.trim());
  const request = isSwitchedOn ? resolveRiskRequest(settled, network) : null;
  const { data } = useQuery({
    queryKey: ['address-book', 'risk', request],
    queryFn: request ? ({ signal }) => checkAddressRisk(request, { signal }) : skipToken,
    retry: false,
  });
  return request && data?.risky ? data : null;
}

/** What an entry keeps of the check at its saving. */
export async function loadStoredRisk(
  address: string,
  network: Network,
): Promise<{ risky?: true; riskLevel?: string }> {
  const request = useAppStore.getState().aiTradingBetaEnabled
    ? resolveRiskRequest(address, network)
    : null;
  if (!request) return {};
  try {
    const { risky, riskLevel } = await checkAddressRisk(request);
    return risky ? { risky, riskLevel } : {};
  } catch {
    return {};
  }
}

/** Only EVM addresses can be checked. */
function resolveRiskRequest(text: string, network: Network) {
  const chainId = isEvm(network) ? networkToNetworkId(network) : null;
  const address = parseEvmAddressForAddressBook(text);
  return chainId && address ? { chain: String(chainId), address } : null;
}

function useSettledText(text: string): string {
  const [settled, setSettled] = useState(text);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), TYPING_PAUSE);
    return () => clearTimeout(timer);
  }, [text]);
  return settled;
}
