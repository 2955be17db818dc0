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
  facts.push({
    label: t('browser.securityApproveAmount'),
    value: display.isInfinite ? t('browser.securityInfiniteApproval') : asset || '--',
    isDangerous: display.isInfinite,
  });
  return facts;
}

/** Why the verdict is what it is; nothing for one that needs no reason. */
export function listSecurityReasons(analysis: SecurityAnalysis | undefined, t: Translate) {
  if (!analysis) return null;
  const { action, txType, warnings = [] } = analysis;
  const blockHint = action === 'block' ? t('browser.securityBlockHint') : undefined;
  const permitHint = txType === 'sign_permit' ? t('browser.securityPermitWarning') : undefined;
  if (!blockHint && !permitHint && warnings.length === 0) return null;
  return { blockHint, permitHint, warnings };
}

function nameTxType(txType: string, t: Translate): string {
  if (txType === 'approval_all') return t('browser.securityTxTypeApprovalAll');
  return t(
    txType === 'sign_permit' ? 'browser.securityTxTypePermit' : 'browser.securityTxTypeApprove',
  );
}

function shortenSpender(spender: string): string {
  return spender.length > 14 ? `${spender.slice(0, 8)}...${spender.slice(-6)}` : spender;
}
