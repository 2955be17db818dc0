/*
 * Reads the balance of a coin or an ERC-20 token and returns it both as a whole number of smallest
 * units and as decimal text. The decimals of a coin come from the client's chain, those of a token
 * from its contract.
 */
import { type Address, erc20Abi, formatUnits, getAddress } from 'viem';
import type { ChainBalance } from '@/wallet/chainRecords';
import type { EvmClient } from './client';

export async function getETHBalance(query: {
  client: EvmClient;
  address: string;
}): Promise<ChainBalance> {
  const { client, address } = query;
  // getAddress throws on a malformed address, so no request goes out for one.
  const balance = await client.getBalance({ address: getAddress(address) });
  return toChainBalance(balance, client.chain.nativeCurrency.decimals);
}

/** Rejects with the library's contract error when the token refuses to tell. */
export async function getErc20Balance(query: {
  client: EvmClient;
  address: string;
  contractAddress: string;
}): Promise<ChainBalance> {
  const { client } = query;
  const token: { address: Address; abi: typeof erc20Abi } = {
    address: getAddress(query.contractAddress),
    abi: erc20Abi,
  };
  // Neither read depends on the other, so they run together; if one fails, the whole call rejects.
  const [balance, decimals] = await Promise.all([
    client.readContract({
      ...token,
      functionName: 'balanceOf',
      args: [getAddress(query.address)],
    }),
    client.readContract({ ...token, functionName: 'decimals' }),
  ]);
  return toChainBalance(balance, decimals);
}

function toChainBalance(balance: bigint, decimals: number): ChainBalance {
  // A balance of 1500000 with 6 decimals becomes the text 1.5.
  return { balance, decimals, uiBalance: formatUnits(balance, decimals) };
}
