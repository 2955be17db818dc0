/*
 * Reads what a payer holds for one payment option: the option's token and the chain's coin, asked
 * for together for one address. Either both amounts come back or the call throws.
 */
import { networkIdToNetwork } from '@/config/networkConfigs';
import { readManyBalances } from '@/wallet/evm/readManyBalances';
import type { UCardPaymentOption } from '../records/paymentOptions';

/** In the smallest units of the token and of the chain's coin. */
export interface UCardPaymentFunds {
  tokenBalance: bigint;
  nativeBalance: bigint;
}

export async function readUCardPaymentBalance(
  address: string,
  { chainId, tokenAddress }: UCardPaymentOption,
): Promise<UCardPaymentFunds> {
  const network = networkIdToNetwork(Number(chainId));
  if (!network) throw new Error('BOX_PAYMENT_CHAIN_UNSUPPORTED');
  const { coin, tokens } = await readManyBalances({
    network,
    address,
    contractAddresses: [tokenAddress],
  });
  return { nativeBalance: requireRead(coin), tokenBalance: requireRead(tokens[0]) };
}

/**
 * Unwraps one settled read and rethrows its own reason on failure. The fallback error covers a
 * missing entry, such as an empty token list, and a rejection without a reason.
 */
function requireRead(read: PromiseSettledResult<bigint> | undefined): bigint {
  if (read?.status === 'fulfilled') return read.value;
  throw read?.reason ?? new Error('BOX_PAYMENT_RPC_UNAVAILABLE');
}
