/*
 * Turns a page's transaction into the title, amounts, addresses and warning that the user sees.
 * The request is first reduced to a summary and, where a contract is called, to a decoded
 * approval; the helpers then choose from these two. An approval takes precedence over the
 * summary's kind in each of them. Titles, labels and warnings are message keys, to be translated
 * where they are drawn.
 */
import { formatUnits } from 'viem';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { type DappRequest, readCallData, readTransaction } from '../rules/dappRequest';
import { type DappApproval, decodeDappApproval } from '../rules/decodeDappApproval';
import { parseDappRpcQuantity } from '../rules/parseDappRpcQuantity';
import {
  type DappTransactionSummary,
  findToken,
  type KnownToken,
  resolveDappTransactionSummary,
} from '../rules/resolveDappTransactionSummary';

export interface ShownAmount {
  label: MessageKey;
  /** Null for all there is, now and later. */
  text: string | null;
  /** The coin or token; null for an amount in units that nobody here knows. */
  symbol: string | null;
}

export interface TransactionDescription {
  title: MessageKey;
  amounts: readonly ShownAmount[];
  addresses: readonly { label: MessageKey; address: string }[];
  warning: MessageKey | null;
  /** What the contract gets; null for a plain payment. */
  data: string | null;
}

/** What a page's transaction does; null for other requests. */
export function describeTransactionRequest(
  request: DappRequest,
  tokens: readonly KnownToken[],
): TransactionDescription | null {
  const summary = resolveDappTransactionSummary({ request, tokens });
  const transaction = readTransaction(request);
  if (!summary || !transaction) return null;
  const { kind, recipientAddress: recipient, contractAddress: contract } = summary;
  const sentData = readCallData(transaction);
  // Without a contract address, as in a contract creation, the data is not read as an approval.
  const approval = contract ? decodeDappApproval(sentData) : null;
  const addresses = [
    { label: 'browser.request.recipient', address: recipient },
    { label: 'browser.securitySpender', address: approval?.spender ?? null },
    { label: 'browser.request.contract', address: contract },
  ] as const;
  // Undefined for a token the wallet doesn't know; the amount is then shown in raw units without a
  // symbol.
  const token = approval && contract ? findToken(tokens, request, contract) : undefined;
  // A contract may take coins along with any call, whatever that says of tokens.
  const coins = kind === 'erc20_transfer' || approval ? describeCoins(request) : [];
  return {
    title: nameOf(summary, approval),
    // First, where no name that a contract gives itself can push them out of sight.
    amounts: [
      ...coins,
      ...(approval ? describeApproval(approval, token) : describeAmount(summary)),
    ],
    addresses: addresses.flatMap(({ label, address }) => (address ? [{ label, address }] : [])),
    warning: findWarning(summary, approval),
    data: kind === 'contract_call' && sentData ? String(sentData) : null,
  };
}

function nameOf(
  { kind, contractAddress }: DappTransactionSummary,
  approval: DappApproval | null,
): MessageKey {
  // An approval for all is an approval too, so it has to be tested before the general case.
  if (approval?.txType === 'approval_all') return 'browser.securityTxTypeApprovalAll';
  if (approval) return 'browser.securityTxTypeApprove';
  if (kind !== 'contract_call') return 'browser.request.transfer';
  return contractAddress ? 'browser.request.contractCall' : 'browser.request.contractCreation';
}

/**
 * The first match wins, from the widest permission to the narrowest. A plain transfer gets no
 * warning.
 */
function findWarning(
  { kind }: DappTransactionSummary,
  approval: DappApproval | null,
): MessageKey | null {
  if (approval?.txType === 'approval_all') return 'browser.securityLocal.approvalAll';
  if (approval?.isInfinite) return 'browser.securityLocal.unlimitedApproval';
  if (approval) return 'browser.securityLocal.approval';
  return kind === 'contract_call' ? 'browser.securityLocal.contractDestination' : null;
}

function describeApproval({ txType, isInfinite, amount }: DappApproval, token?: KnownToken) {
  // This kind has no amount to show; the title and the warning tell of it instead.
  if (txType === 'approval_all') return [];
  // An amount of 2500000 reads "2.5" with 6 decimals, but "2500000" when the token is unknown and
  // 0 decimals are used. A missing amount counts as 0.
  const text = isInfinite ? null : formatUnits(BigInt(amount ?? 0), token?.decimals ?? 0);
  return [{ label: 'browser.securityApproveAmount', text, symbol: token?.symbol ?? null } as const];
}

function describeAmount({ amount, amountIsRaw, symbol }: DappTransactionSummary) {
  if (amount === null) return [];
  // A raw amount isn't scaled by the token's decimals, so a symbol beside it would make it read
  // far too high.
  const unit = amountIsRaw ? null : symbol;
  return [{ label: 'browser.request.amount', text: amount, symbol: unit } as const];
}

/**
 * Coins that go along with a token transfer or an approval, in the network's own unit: with 18
 * decimals, 1500000000000000000 reads "1.5". A value of zero or none adds no row.
 */
function describeCoins(request: DappRequest) {
  const value = parseDappRpcQuantity(readTransaction(request)?.value);
  if (!value) return [];
  const { decimals, symbol } = NetworkConfigs[request.network];
  return [{ label: 'browser.request.coins', text: formatUnits(value, decimals), symbol } as const];
}
