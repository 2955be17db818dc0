import { checkRisk, type RiskCheck } from './riskCheck';

export type AddressRisk = RiskCheck;

/** The chain is its id as decimal text. */
export function checkAddressRisk(
  request: { chain: string; address: string },
  options?: { signal?: AbortSignal },
): Promise<AddressRisk> {
  return checkRisk('address', request, options);
}
