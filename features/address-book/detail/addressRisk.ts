/*
 * Asks for a verdict on an address at two moments: while it is being typed, for the warning on the
 * form, and once more at saving, for what the entry keeps. Both go through the same switch and the
 * same request builder, so where that gives null nothing is asked.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import type { Network } from '@/config/network';
import { type AddressRisk, checkAddressRisk } from '@/payments/safety/checkAddressRisk';
import { useSettledText } from '@/ui/toolkit/useSettledText';
import { useAppStore } from '@/wallet/store/appStore';
import { buildAddressRiskRequest } from '../addressRiskRequest';

/** The warning about the address in the field; a check that fails warns of nothing. */
export function useAddressRisk(address: string, network: Network): AddressRisk | null {
  const isSwitchedOn = useAppStore((state) => state.aiTradingBetaEnabled);
  const settled = useSettledText(address.trim());
  const request = isSwitchedOn ? buildAddressRiskRequest(settled, network) : null;
  // The request is part of the key, so a changed address or network gets a check of its own
  // instead of the previous verdict.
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
    ? buildAddressRiskRequest(address, network)
    : null;
  if (!request) return {};
  try {
    const { risky, riskLevel } = await checkAddressRisk(request);
    return risky ? { risky, riskLevel } : {};
  } catch {
    // Saving waits for this function, so a failure becomes "no verdict" instead of an error that
    // would stop the save.
    return {};
  }
}
