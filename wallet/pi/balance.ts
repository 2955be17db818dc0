import BigNumber from 'bignumber.js';
import { Network } from '@/config/network';
import { loadPiAccount } from './account';
import { isPiAddress } from './address';
import { parsePiAssetAddress } from './assetAddress';
import type { ChainBalance } from './chainRecords';

const PI_DECIMALS = 7;

interface PiAccountQuery {
  address: string;
  network?: Network;
}

export async function isPiAccountActivated(query: PiAccountQuery): Promise<boolean> {
  const { address, network = Network.PI } = query;
  if (!isPiAddress(address)) return false;
  return (await loadPiAccount(network, address.trim())) !== undefined;
}

export async function getPiBalance(query: PiAccountQuery): Promise<ChainBalance> {
  const { address, network = Network.PI } = query;
  const account = await loadPiAccount(network, address);
  if (!account) return emptyBalance(PI_DECIMALS);
  const entry = account.balances.find(({ assetType }) => assetType === 'native');
  return toChainBalance(entry?.balance ?? '0', PI_DECIMALS);
}

export async function getPiAssetBalance(
  query: PiAccountQuery & { assetAddress: string; decimals?: number },
): Promise<ChainBalance> {
  const { address, assetAddress, decimals = PI_DECIMALS, network = Network.PI } = query;
  const asset = parsePiAssetAddress(assetAddress);
  if (!asset) throw new Error('Invalid Pi asset address; expected CODE:ISSUER');
  const account = await loadPiAccount(network, address);
  if (!account) return emptyBalance(decimals);
  const entry = account.balances.find(
    ({ assetCode, assetIssuer }) => assetCode === asset.code && assetIssuer === asset.issuer,
  );
  return toChainBalance(entry?.balance ?? '0', decimals);
}

function emptyBalance(decimals: number): ChainBalance {
  return { balance: 0n, decimals, uiBalance: '0' };
}

function toChainBalance(amount: string, decimals: number): ChainBalance {
  const value = new BigNumber(amount);
  return {
    balance: BigInt(value.shiftedBy(decimals).toFixed(0, BigNumber.ROUND_DOWN)),
    decimals,
    uiBalance: value.toFixed(decimals, BigNumber.ROUND_HALF_UP),
  };
}
