/*
 * Answers what an address holds on a Pi network, in Pi or in credit assets. Each balance function
 * loads the account once and passes it to `readBalance`, which picks the matching entry and
 * converts its decimal text into base units. An unopened account or an asset it does not hold
 * counts as zero, while failed requests reject.
 */
import BigNumber from 'bignumber.js';
import { Network } from '@/config/network';
import type { ChainBalance } from '@/wallet/chainRecords';
import { loadPiAccount, type PiAccount } from './account';
import { isPiAddress } from './address';
import { PI_DECIMALS } from './amount';
import { parsePiAssetAddress } from './assetAddress';

interface PiAccountQuery {
  address: string;
  network?: Network;
}

export async function isPiAccountActivated(query: PiAccountQuery): Promise<boolean> {
  const { address, network = Network.PI } = query;
  // Text that is no address counts as not activated, without a request.
  if (!isPiAddress(address)) return false;
  return (await loadPiAccount(network, address.trim())) !== undefined;
}

export async function getPiBalance(query: PiAccountQuery): Promise<ChainBalance> {
  const { address, network = Network.PI } = query;
  return readBalance(await loadPiAccount(network, address), {});
}

export async function getPiAssetBalance(
  query: PiAccountQuery & { assetAddress: string; decimals?: number },
): Promise<ChainBalance> {
  const { address, assetAddress, decimals, network = Network.PI } = query;
  // Refuses a malformed asset before the network is asked.
  requireAsset(assetAddress);
  return readBalance(await loadPiAccount(network, address), { assetAddress, decimals });
}

interface PiToken {
  /** "CODE:ISSUER"; absent for Pi itself. */
  assetAddress?: string;
  decimals?: number;
}

/** With one request, in the order of `assets`. */
export async function getPiBalances(
  query: PiAccountQuery & { assets: readonly PiToken[] },
): Promise<ChainBalance[]> {
  const { address, assets, network = Network.PI } = query;
  const account = await loadPiAccount(network, address);
  return assets.map((asset) => readBalance(account, asset));
}

function requireAsset(address: string) {
  const asset = parsePiAssetAddress(address);
  if (!asset) throw new Error('Invalid Pi asset address; expected CODE:ISSUER');
  return asset;
}

function readBalance(
  account: PiAccount | undefined,
  { assetAddress, decimals = PI_DECIMALS }: PiToken,
): ChainBalance {
  // Runs before the check for a missing account, so a malformed asset address throws even when
  // there is nothing to read.
  const asset = assetAddress === undefined ? undefined : requireAsset(assetAddress);
  if (!account) return emptyBalance(decimals);
  // A credit asset is matched by code and issuer together, since different issuers may use the
  // same code.
  const entry = account.balances.find(({ assetType, assetCode, assetIssuer }) =>
    asset ? assetCode === asset.code && assetIssuer === asset.issuer : assetType === 'native',
  );
  return toChainBalance(entry?.balance ?? '0', decimals);
}

function emptyBalance(decimals: number): ChainBalance {
  return { balance: 0n, decimals, uiBalance: '0' };
}

/**
 * With 7 decimals, '12.5' gives 125000000n and the text '12.5000000'. If the amount has more
 * places than `decimals`, the base units are cut but the text is rounded: '1.239' with 2 decimals
 * gives 123n and '1.24'.
 */
function toChainBalance(amount: string, decimals: number): ChainBalance {
  const value = new BigNumber(amount);
  return {
    balance: BigInt(value.shiftedBy(decimals).toFixed(0, BigNumber.ROUND_DOWN)),
    decimals,
    uiBalance: value.toFixed(decimals, BigNumber.ROUND_HALF_UP),
  };
}
