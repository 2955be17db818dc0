import { getAddress, isAddress } from 'viem';
import type { Network } from '@/config/network';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { isChainSafetyEnabled } from '@/payments/safety/chainSafety';
import { checkAddressRisk } from '@/payments/safety/checkAddressRisk';

interface RecipientRiskInput {
  aiTradingBetaEnabled: boolean;
  toAddress: string;
  network: Network | null;
  /** Shown where the service gives no reason. */
  defaultWarningMessage: string;
  signal: AbortSignal;
}

/** What the security service warns of, or null. A check that fails or is aborted says nothing. */
export async function loadAddressRiskWarning(input: RecipientRiskInput): Promise<string | null> {
  const { aiTradingBetaEnabled, toAddress, network, defaultWarningMessage, signal } = input;
  if (!isChainSafetyEnabled() || !aiTradingBetaEnabled || !network || !isEvm(network)) return null;
  const address = toAddress.trim().replace(/^(?=[0-9a-f]{40}$)/i, '0x');
  if (!isAddress(address)) return null;
  const request = { chain: String(networkToNetworkId(network)), address: getAddress(address) };
  try {
    const { risky, reasons } = await checkAddressRisk(request, { signal });
    return risky ? reasons.join(', ') || defaultWarningMessage : null;
  } catch {
    return null;
  }
}
