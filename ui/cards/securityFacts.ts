/*
 * Turns a security analysis into plain data for display: rows of label and value, and the reasons
 * behind a verdict. Both exported functions take an analysis that may still be undefined and share
 * no state, so neither depends on the other. The transaction type decides the rows: an approval
 * gets type, spender and amount, anything else at most one asset row.
 */
import type { Translate } from '../i18n/t';
import { isApproveLikeTxType, type SecurityAnalysis } from '../transfer/securityAnalysis';

export interface SecurityFact {
  label: string;
  value: string;
  isDangerous?: boolean;
}

/** What an approval allows, or what a transfer moves. */
export function listSecurityFacts(
  analysis: SecurityAnalysis | undefined,
  showAssetRow: boolean,
  t: Translate,
): SecurityFact[] {
  if (!analysis) return [];
  const { txType, display } = analysis;
  // A missing part leaves no stray space: "5" and "USDT" give "5 USDT", a symbol alone gives
  // "USDT", and neither gives an empty text, which the code below treats as no asset.
  const asset = [display.amount, display.tokenSymbol].filter(Boolean).join(' ');
  if (!isApproveLikeTxType(txType)) {
    return showAssetRow && asset ? [{ label: t('browser.asset'), value: asset }] : [];
  }
  const facts: SecurityFact[] = [
    { label: t('browser.securityTxType'), value: nameTxType(txType, t) },
  ];
  if (display.spender) {
    facts.push({ label: t('browser.securitySpender'), value: shortenSpender(display.spender) });
  }
  // Unlike the spender, the amount has a row for every approval: unlimited wins over a known
  // amount, and "--" stands in when there is none.
  facts.push({
    label: t('browser.securityApproveAmount'),
    value: display.isInfinite ? t('browser.securityInfiniteApproval') : asset || '--',
    isDangerous: display.isInfinite,
  });
  return facts;
}

export interface SecurityReasons {
  isBlocked: boolean;
  isPermit: boolean;
  warnings: readonly string[];
}

/** Why the verdict is what it is; nothing for one that needs no reason. */
export function listSecurityReasons(
  analysis: SecurityAnalysis | undefined,
): SecurityReasons | undefined {
  const isBlocked = analysis?.action === 'block';
  const isPermit = analysis?.txType === 'sign_permit';
  // The set drops repeated warnings and keeps their first order; without an analysis it is simply
  // empty.
  const warnings = [...new Set(analysis?.warnings)];
  return isBlocked || isPermit || warnings.length > 0
    ? { isBlocked, isPermit, warnings }
    : undefined;
}

function nameTxType(txType: string, t: Translate): string {
  if (txType === 'approval_all') return t('browser.securityTxTypeApprovalAll');
  return t(
    txType === 'sign_permit' ? 'browser.securityTxTypePermit' : 'browser.securityTxTypeApprove',
  );
}

function shortenSpender(spender: string): string {
  // Up to 14 characters stay whole; an address of 42 keeps its first 8 and last 6.
  return spender.length > 14 ? `${spender.slice(0, 8)}...${spender.slice(-6)}` : spender;
}
