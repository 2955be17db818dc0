import { checkRisk, type RiskCheck } from './riskCheck';

export type TokenRisk = RiskCheck;

/** The chain is its id as decimal text. */
export function checkTokenRisk(request: {
  chain: string;
  token_address: string;
}): Promise<TokenRisk> {
  return checkRisk('token', request);
}
