import type { Network } from '@/config/network';
import { buildAddressRiskRequest } from '@/features/address-book/addressRiskRequest';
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
  if (!isChainSafetyEnabled() || !aiTradingBetaEnabled || !network) return null;
  const request = buildAddressRiskRequest(toAddress, network);
  if (!request) return null;
  try {
    const { risky, reasons } = await checkAddressRisk(request, { signal });
    return risky ? reasons.join(', ') || defaultWarningMessage : null;
  } catch {
    return null;
  }
}
