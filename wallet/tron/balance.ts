/*
 * Reads the balance of TRX or of one token and returns it both in base units and as decimal text.
 * TRX comes from the account state, a token from a constant call to its contract.
 */
import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import type { ChainBalance } from '@/wallet/chainRecords';
import { tronAddressToWord } from './address';
import { getTronAccount } from './chainState';
import { constantCall } from './contractCall';

interface TronBalanceQuery {
  network: Network;
  address: string;
  decimals: number;
  /** Absent for TRX. */
  contractAddress?: string;
}

export async function getTronBalance(query: TronBalanceQuery): Promise<ChainBalance> {
  const balance =
    query.contractAddress === undefined
      ? (await getTronAccount(query.network, query.address)).balance
      : await getTokenBalance(query.network, query.address, query.contractAddress);
  // toFixed avoids exponent notation: 1500000n with 6 decimals gives "1.5".
  const uiBalance = new BigNumber(balance.toString()).shiftedBy(-query.decimals).toFixed();
  return { balance, decimals: query.decimals, uiBalance };
}

async function getTokenBalance(network: Network, owner: string, contract: string): Promise<bigint> {
  const { value } = await constantCall({
    network,
    owner,
    contract,
    selector: 'balanceOf(address)',
    parameter: tronAddressToWord(owner),
  });
  // Exactly "0x" and one 32-byte word; the bare "0x" of a contract that returned nothing is
  // refused, not read as zero.
  if (value.length !== 2 + 64) throw new Error('TRON_TOKEN_BALANCE_INVALID');
  return BigInt(value);
}
