/*
 * Combines two analyses into one result. The graver one is laid down first, then the id, the lists
 * and the display are set over it, so these come out the same whichever side won.
 */
import type { DappSecurityAnalysis } from './dappSecurityAnalysis';

/**
 * Graveness is the place in these lists; a value that isn't listed gets -1 and ranks below the
 * others.
 */
const RISK_LEVELS: readonly string[] = ['unknown', 'low', 'medium', 'high'];
const ACTIONS: readonly string[] = ['continue', 'caution', 'block'];

/** Joins the app's verdict with the security service's: the graver one holds, no finding is lost. */
export function mergeDappSecurityAnalysis(
  local: DappSecurityAnalysis,
  backend: DappSecurityAnalysis,
): DappSecurityAnalysis {
  const { spender, amount, isInfinite } = local.display;
  return {
    ...(isAsGrave(local, backend) ? local : backend),
    requestId: backend.requestId,
    reasons: union(local.reasons, backend.reasons),
    warnings: union(local.warnings, backend.warnings),
    riskFlags: [...local.riskFlags, ...backend.riskFlags],
    display: {
      ...backend.display,
      ...(spender !== undefined && { spender }),
      ...(amount !== undefined && { amount }),
      ...(isInfinite !== undefined && { isInfinite }),
    },
  };
}

function isAsGrave(analysis: DappSecurityAnalysis, other: DappSecurityAnalysis): boolean {
  // The action decides and the risk level only breaks a tie: "block" with "low" outranks "caution"
  // with "high", as 2 - 1 > 0.
  const lead = ACTIONS.indexOf(analysis.action) - ACTIONS.indexOf(other.action);
  const isAsRisky = RISK_LEVELS.indexOf(analysis.riskLevel) >= RISK_LEVELS.indexOf(other.riskLevel);
  return lead > 0 || (lead === 0 && isAsRisky);
}

function union(texts: readonly string[] = [], others: readonly string[] = []): string[] {
  return [...new Set([...texts, ...others])];
}
