import { isRecord } from '@/api/isRecord';
import type { SecurityAnalysis } from '@/ui/transfer/securityAnalysis';
import { parseLabels, type RiskLabel, readTexts } from './riskLabels';

/** What the service says about a transaction or signature request. */
export interface SecurityVerdict extends SecurityAnalysis {
  /** Names this analysis in feedback; empty when nothing was analysed. */
  requestId: string;
  score: number;
  reasons: readonly string[];
  riskFlags: readonly RiskLabel[];
}

/** The answer while chain safety is off: no opinion, nothing in the way. */
export const NOOP_ANALYZE_RESPONSE: SecurityVerdict = {
  requestId: '',
  riskLevel: 'unknown',
  action: 'continue',
  score: 0,
  txType: 'unknown',
  summary: '',
  reasons: [],
  riskFlags: [],
  display: {},
};

const RISK_LEVELS = ['unknown', 'low', 'medium', 'high'] as const;
const ACTIONS = ['continue', 'caution', 'block'] as const;

/** A verdict that can't be understood is none: it must not pass for a harmless one. */
export function parseSecurityVerdict(value: unknown): SecurityVerdict {
  const answer = isRecord(value) ? value : {};
  const riskLevel = RISK_LEVELS.find((level) => level === answer.riskLevel);
  const action = ACTIONS.find((known) => known === answer.action);
  if (!riskLevel || !action) throw new Error('SECURITY_VERDICT_INVALID');
  const { requestId, score, txType, summary, warnings } = answer;
  return {
    requestId: typeof requestId === 'string' ? requestId : '',
    riskLevel,
    action,
    score: typeof score === 'number' ? score : 0,
    txType: typeof txType === 'string' ? txType : 'unknown',
    summary: typeof summary === 'string' ? summary : '',
    reasons: readTexts(answer.reasons),
    ...(warnings === undefined ? {} : { warnings: readTexts(warnings) }),
    riskFlags: parseLabels(answer.riskFlags),
    display: parseDisplay(answer.display),
  };
}

function parseDisplay(value: unknown): SecurityVerdict['display'] {
  if (!isRecord(value)) return {};
  const text = (field: unknown) => (typeof field === 'string' ? field : undefined);
  return {
    spender: text(value.spender),
    amount: text(value.amount),
    tokenSymbol: text(value.tokenSymbol),
    isInfinite: value.isInfinite === true,
  };
}
