import { isRecord } from '@/api/isRecord';
import { isChainSafetyEnabled } from './chainSafety';
import { parseLabels, type RiskLabel, readTexts } from './riskLabels';

/** What the service says about an address, a token or a web address. */
export interface RiskCheck {
  risky: boolean;
  riskLevel: string;
  reasons: readonly string[];
  flags: readonly RiskLabel[];
}

/** Has no opinion on anything while chain safety is off. */
export async function checkRisk(
  subject: 'address' | 'token' | 'url',
  request: object,
  options?: { signal?: AbortSignal },
): Promise<RiskCheck> {
  if (!isChainSafetyEnabled()) {
    return { risky: false, riskLevel: 'unknown', reasons: [], flags: [] };
  }
  const { postRiskCheck } = await import('./securityRequests');
  return parseRiskCheck(await postRiskCheck(subject, request, options));
}

function parseRiskCheck(value: unknown): RiskCheck {
  if (!isRecord(value) || typeof value.risky !== 'boolean') throw new Error('RISK_CHECK_INVALID');
  const { risky, riskLevel } = value;
  return {
    risky,
    riskLevel: typeof riskLevel === 'string' ? riskLevel : 'unknown',
    reasons: readTexts(value.reasons),
    flags: parseLabels(value.flags),
  };
}
