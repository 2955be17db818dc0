import { devWarn } from '@/api/log/developmentLog';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { createEvmClient } from '@/wallet/evm/client';
import { getErc20Info } from '@/wallet/evm/tokenInfo';
import {
  type DappRequest,
  isTransactionMethod,
  readCallData,
  readTransaction,
  toAddress,
} from '../rules/dappRequest';
import { decodeDappApproval } from '../rules/decodeDappApproval';
import {
  findToken,
  type KnownToken,
  resolveDappTransactionSummary,
} from '../rules/resolveDappTransactionSummary';

/** The contract of the token that a request moves or gives away, when the wallet doesn't know it. */
export function findUnknownToken(request: DappRequest): string | null {
  const transaction = isTransactionMethod(request.method) ? readTransaction(request) : null;
  const contract = toAddress(transaction?.to);
  if (!transaction || !contract) return null;
  const { tokens } = getWalletCacheSnapshot();
  const isTransfer = resolveDappTransactionSummary({ request, tokens })?.kind === 'erc20_transfer';
  const isApproval = decodeDappApproval(readCallData(transaction))?.txType === 'erc20_approve';
  if (!isTransfer && !isApproval) return null;
  return findToken(tokens, request, contract) ? null : contract;
}

/** What the contract says of itself, in one request; nothing where it says nothing. Never rejects. */
export async function readToken(
  { network }: DappRequest,
  address: string,
): Promise<KnownToken | undefined> {
  try {
    const client = await createEvmClient(network, { batch: true });
    const token = await getErc20Info({ client, address });
    return token && { ...token, network };
  } catch {
    devWarn('[DappBrowserView] token lookup failed');
    return undefined;
  }
}
