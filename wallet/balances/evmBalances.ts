/*
 * Reads the coin and ERC-20 balances on EVM networks, one at a time or many in one call. Both ways
 * skip tokens known as broken and remember new ones when the contract is to blame, so such a token
 * yields no balance instead of an error. Other failures reach the caller: the single read throws
 * them, the batch hands back those of single tokens as rejected results.
 */
import { formatUnits, isAddress } from 'viem';
import { devError, devErrorBrief } from '@/api/log/developmentLog';
import type { TokenRow } from '@/wallet/db/schema';
import { getErc20Balance, getETHBalance } from '@/wallet/evm/balances';
import { createEvmClient } from '@/wallet/evm/client';
import { readManyBalances } from '@/wallet/evm/readManyBalances';
import { isBalanceReadBroken, rememberBrokenBalanceRead } from './brokenTokenReads';
import type { BalancesQuery, TokenBalance, TokenRead } from './tokenBalance';

/**
 * The batch formats the coin with this, whatever decimals its row holds.
 */
const COIN_DECIMALS = 18;

export async function readBalance(
  token: TokenRow,
  address: string,
): Promise<TokenBalance | undefined> {
  if (token.is_native) {
    return getETHBalance({ client: await createEvmClient(token.network), address });
  }
  if (!isReadable(token)) return undefined;
  try {
    const client = await createEvmClient(token.network);
    // The await matters: a promise returned bare would reject outside this try, and the catch
    // would miss it.
    return await getErc20Balance({ client, address, contractAddress: token.address });
  } catch (error) {
    if (rememberBrokenBalanceRead(token, error)) return undefined;
    throw error;
  }
}

export async function readBalances({
  network,
  address,
  tokens,
}: BalancesQuery): Promise<TokenRead[]> {
  const coin = tokens.find(({ is_native }) => is_native);
  const contracts = tokens.filter((token) => !token.is_native && isReadable(token));
  const balances = await readManyBalances({
    network,
    address,
    contractAddresses: contracts.map((token) => token.address),
  });
  // Results are paired with tokens by position, so contracts must stay the very list whose
  // addresses were sent.
  const reads = contracts.flatMap((token, i) => {
    const result = balances.tokens[i];
    if (!result || isBroken(token, result)) return [];
    return [{ token, result: toBalance(result, token.decimals) }];
  });
  return coin
    ? [{ token: coin, result: toBalance(balances.coin, COIN_DECIMALS) }, ...reads]
    : reads;
}

/** Old lists hold addresses of other chains; no contract can answer for those. */
function isReadable(token: TokenRow): boolean {
  // Without strict, the checksum in an address's mixed case is not checked, so stored addresses
  // pass in any casing.
  return isAddress(token.address, { strict: false }) && !isBalanceReadBroken(token);
}

/**
 * Also marks the token as a side effect. A failure that is not the token's fault is logged and
 * stays in the results.
 */
function isBroken(token: TokenRow, result: PromiseSettledResult<bigint>): boolean {
  if (result.status === 'fulfilled') return false;
  if (rememberBrokenBalanceRead(token, result.reason)) return true;
  devError(`[batchRefresh] ${token.symbol} balance error`, devErrorBrief(result.reason));
  return false;
}

function toBalance(
  result: PromiseSettledResult<bigint>,
  decimals: number,
): PromiseSettledResult<TokenBalance> {
  if (result.status === 'rejected') return result;
  const balance = result.value;
  return {
    status: 'fulfilled',
    value: { balance, decimals, uiBalance: formatUnits(balance, decimals) },
  };
}
