export interface TokenRisk {
  risky: boolean;
  riskLevel: string;
  reasons: readonly string[];
  flags: readonly { label: string }[];
}

/** The chain-safety service is switched off: it has no opinion on any token. */
export async function checkTokenRisk(_request: {
  chain: string;
  token_address: string;
}): Promise<TokenRisk> {
  return { risky: false, riskLevel: 'unknown', reasons: [], flags: [] };
}
