/*
 * Turns a page's request into a verdict by collecting findings in one Assessment that its checks
 * share. Account and chain are compared first, since the branch for the method looks at whether
 * the request is already blocked. Transactions are then judged by the approval in their call data
 * and by the inspection passed in, signatures by their method and typed data. The findings become
 * messages only at the end, when risk, action, score and summary are read from the Assessment.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { networkToNetworkId } from '@/config/networkFamilies';
import type { BrowserSecurityMessageKey } from '@/ui/i18n/messages/browserSecurity';
import { isSameAccountAddress } from '@/wallet/format/isSameAccountAddress';
import { buildDappRequestSecurityFingerprint } from './buildDappRequestSecurityFingerprint';
import {
  type DappRequest,
  isTransactionMethod,
  readCallData,
  readTransaction,
  toAddress,
} from './dappRequest';
import type { DappSecurityAnalysis, DappTransactionInspection } from './dappSecurityAnalysis';
import { type DappApproval, decodeDappApproval } from './decodeDappApproval';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';
import { readTrustedLoginAddress } from './trustedLogin';

interface AnalysisInput {
  request: DappRequest;
  /** The account that would sign. */
  currentAddress: string;
  /**
   * Read only for transaction methods; signatures are judged without it.
   */
  inspection: DappTransactionInspection;
  message: (key: BrowserSecurityMessageKey) => string;
  /** The page that asks. */
  origin?: string;
  /** The page is one of the maker's own. */
  trustedOrigin?: boolean;
}

/** Gathers findings; the gravest one decides. */
class Assessment {
  readonly findings: BrowserSecurityMessageKey[] = [];
  riskLevel: 'low' | 'medium' | 'high' = 'low';
  action: DappSecurityAnalysis['action'] = 'continue';

  note(finding: BrowserSecurityMessageKey): void {
    this.findings.push(finding);
  }

  /**
   * Final: nothing lowers the risk or action afterwards, though later findings are still recorded.
   */
  block(finding: BrowserSecurityMessageKey): void {
    this.note(finding);
    this.riskLevel = 'high';
    this.action = 'block';
  }

  caution(finding: BrowserSecurityMessageKey, isGrave = false): void {
    this.note(finding);
    if (this.action === 'block') return;
    this.action = 'caution';
    // Risk only rises here: after a grave caution, an ordinary one leaves it at high, so the order
    // of the checks doesn't matter.
    if (isGrave) this.riskLevel = 'high';
    else if (this.riskLevel === 'low') this.riskLevel = 'medium';
  }

  /**
   * An unlimited approval whose simulation succeeds ends as high risk with action caution, so it
   * scores 85; 100 is kept for blocked requests.
   */
  get score(): number {
    if (this.action === 'block') return 100;
    return { low: 10, medium: 55, high: 85 }[this.riskLevel];
  }

  summary(txType: string): BrowserSecurityMessageKey {
    if (this.action === 'block') return 'blockedSummary';
    if (txType === 'login_signature') return 'trustedLoginSummary';
    return this.riskLevel === 'low' ? 'safeSummary' : 'reviewSummary';
  }
}

/** The app's own verdict on what a page wants signed or sent. Needs no network. */
export function analyzeDappRequestSecurity(input: AnalysisInput): DappSecurityAnalysis {
  const { request, currentAddress, inspection, message, origin = '', trustedOrigin } = input;
  const { method } = request;
  const assessment = new Assessment();
  // Null also stands for a page that isn't trusted, so its personal_sign can never count as a
  // login.
  const loginAddress = trustedOrigin ? readTrustedLoginAddress(request, origin) : null;

  if (isForAnotherAccount(request, currentAddress)) assessment.block('accountMismatch');
  if (loginAddress !== null && !isSameAccountAddress(loginAddress, currentAddress)) {
    assessment.block('accountMismatch');
  }
  if (isForAnotherChain(request)) assessment.block('chainMismatch');

  const approval = isTransactionMethod(method) ? readApproval(request) : null;
  let txType = method;
  if (isTransactionMethod(method)) {
    txType = approval?.txType ?? 'contract_call';
    assessTransaction(assessment, approval, inspection);
  } else if (method === 'personal_sign') {
    // A login for the wrong account is already blocked here; it then keeps its method as txType
    // and gains the personalSignature finding.
    if (loginAddress === null || assessment.action === 'block') {
      assessment.caution('personalSignature');
    } else txType = 'login_signature';
  } else if (method.startsWith('eth_signTypedData')) {
    // A substring test, so a primary type such as "PermitSingle" counts as a permit too and raises
    // the risk to high.
    const isPermit = readPrimaryType(request).includes('permit');
    if (isPermit) txType = 'sign_permit';
    assessment.caution(isPermit ? 'permit' : 'typedSignature', isPermit);
  } else if (method === 'eth_sign') assessment.block('typedSignature');

  const findings = assessment.findings.map(message);
  return {
    requestId: `local:${buildDappRequestSecurityFingerprint(request)}`,
    riskLevel: assessment.riskLevel,
    action: assessment.action,
    score: assessment.score,
    txType,
    summary: message(assessment.summary(txType)),
    reasons: findings,
    warnings: findings,
    riskFlags: [],
    display: approval
      ? { spender: approval.spender, amount: approval.amount, isInfinite: approval.isInfinite }
      : {},
  };
}

function assessTransaction(
  assessment: Assessment,
  approval: DappApproval | null,
  { simulation, destination }: DappTransactionInspection,
): void {
  // An approval for all also has isInfinite set, so it must be tested first or it would be
  // reported as an unlimited amount.
  if (approval?.txType === 'approval_all') assessment.caution('approvalAll', true);
  else if (approval?.isInfinite) assessment.caution('unlimitedApproval', true);
  else if (approval) assessment.caution('approval');

  if (simulation === 'reverted') assessment.block('simulationReverted');
  if (simulation === 'unavailable') assessment.caution('simulationUnavailable');
  if (simulation === 'success') assessment.note('simulationSucceeded');

  if (destination === 'proxy') assessment.caution('proxyDestination');
  // An approval has already brought its own caution, so a plain contract as destination adds
  // nothing to it; a proxy is noted either way.
  if (destination === 'contract' && !approval) assessment.caution('contractDestination');
}

function isForAnotherAccount(request: DappRequest, currentAddress: string): boolean {
  const { method, params } = request;
  const from = readTransaction(request)?.from;
  const isCurrent = (address: string) => address.toLowerCase() === currentAddress.toLowerCase();
  if (typeof from === 'string' && !isCurrent(from)) return true;
  // eth_signTransaction carries its account in the transaction's from, which has just been
  // compared; the other signing methods name it among their params.
  if (!method.includes('sign') || method === 'eth_signTransaction') return false;
  // Methods differ in whether the address or the message comes first, so the first param that is
  // an address counts as the signer.
  const signer = params.map(toAddress).find(Boolean);
  return signer !== undefined && !isCurrent(signer);
}

/** A chain id that can't be read is none of ours. */
function isForAnotherChain(request: DappRequest): boolean {
  const chainId = readTransaction(request)?.chainId ?? null;
  // A transaction that names no chain is taken to be for the request's network.
  if (chainId === null) return false;
  return Number(parseDappRpcQuantity(chainId) ?? -1) !== networkToNetworkId(request.network);
}

function readApproval(request: DappRequest): DappApproval | null {
  // Without a transaction the call data is undefined, which decodes to null, no approval.
  return decodeDappApproval(readCallData(readTransaction(request) ?? {}));
}

/** What kind of message typed data holds, in lower case. */
function readPrimaryType({ params }: DappRequest): string {
  // The first param that is no address is the typed data, in either order. It may come as JSON
  // text or as an object; a missing primaryType becomes "undefined", which matches no permit.
  const typedData = params.find((value) => !toAddress(value));
  const data = typeof typedData === 'string' ? parseJson(typedData) : typedData;
  return isRecord(data) ? String(data.primaryType).toLowerCase() : '';
}
