/*
 * Merges the token catalog with the wallet's own tokens into one list without repeated addresses.
 * Asset rows and held rows are first reduced to sets of token ids, which then pick the matching
 * token rows. The entries gather in a map keyed by address in lower case, and as a map keeps the
 * order of insertion, the order of the steps is the order of the picker.
 */
import type { Network } from '@/config/network';
import { bitgetTokenIcon } from '@/ui/icons/bitgetTokenIcon';
import type { AssetTokenRow, TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import { isAssetTokenVisibleOnNetwork } from '../isAssetTokenVisibleOnNetwork';
import type { SwapToken } from '../service/swapRecords';
import { isNativeSwapAssetAllowed } from './isNativeSwapAssetAllowed';

/** A token of the wallet that the catalog lacks has no decimals until it is looked up. */
export type SwapPickerToken = Omit<SwapToken, 'decimals'> & { decimals?: number };

export interface SwapPickerInput {
  catalog: readonly SwapToken[];
  network: Network;
  /**
   * Has to name the same chain as `network`: that one filters the rows, this one is written into
   * the wallet's own entries and decides what is allowed.
   */
  chainId: number;
  /** The accounts whose tokens count as held. */
  accountIds: readonly string[];
  assets: readonly Pick<AssetTokenRow, 'token_id' | 'network' | 'visible'>[];
  walletTokens: readonly Pick<WalletTokenRow, 'wallet_account_id' | 'token_id'>[];
  tokens: readonly Pick<TokenRow, 'id' | 'network' | 'address' | 'symbol' | 'name' | 'ext'>[];
}

export interface SwapPicker {
  /** The coin, then what the wallet holds or shows, then the rest of the catalog. */
  tokens: SwapPickerToken[];
  /** Contracts, in lower case, that the wallet's asset list shows on this network. */
  assetAddresses: ReadonlySet<string>;
}

/**
 * Has no upper case, so an address must be normalized before it is tested.
 */
const EVM_CONTRACT = /^0x[0-9a-f]{40}$/;

export function buildSwapPickerTokens(input: SwapPickerInput): SwapPicker {
  const { catalog, network, chainId } = input;
  // Where two catalog tokens share an address, the later one is kept.
  const catalogByAddress = new Map(catalog.map((token) => [token.address.toLowerCase(), token]));
  const assetIds = listAssetIds(input);
  const heldIds = listHeldIds(input);
  const assetAddresses = new Set<string>();

  const listed = new Map<string, SwapPickerToken>();
  // Must run before the wallet's tokens are added, or the coin would not come first.
  for (const token of catalog) if (token.isNative) listed.set(token.address.toLowerCase(), token);
  for (const token of input.tokens) {
    const isAsset = assetIds.has(token.id);
    // Either ground is enough: a hidden token that is held stays, and so does a shown one without
    // a holding.
    if (token.network !== network || !(isAsset || heldIds.has(token.id))) continue;
    const address = normalizeTokenContractAddress(token.address);
    if (address === null || !EVM_CONTRACT.test(address)) continue;
    // Stands before the checks that follow, so the set also has contracts that get no entry from
    // their row, such as one without a name.
    if (isAsset) assetAddresses.add(address);
    // The first row for an address wins; later ones are passed over.
    if (listed.has(address) || !isNativeSwapAssetAllowed(chainId, address)) continue;
    // The catalog's entry is preferred because it brings the decimals.
    const entry = catalogByAddress.get(address) ?? describeOwnToken(token, chainId, address);
    if (entry) listed.set(address, entry);
  }
  for (const [address, token] of catalogByAddress) {
    if (!listed.has(address)) listed.set(address, token);
  }
  return { tokens: [...listed.values()], assetAddresses };
}

function listAssetIds({ assets, network }: SwapPickerInput): ReadonlySet<string> {
  const shown = assets.filter((asset) => isAssetTokenVisibleOnNetwork(asset, network));
  return new Set(shown.map(({ token_id }) => token_id));
}

function listHeldIds({ walletTokens, accountIds }: SwapPickerInput): ReadonlySet<string> {
  // With no accounts nothing counts as held, and the asset list alone decides.
  const held = walletTokens.filter((token) => accountIds.includes(token.wallet_account_id));
  return new Set(held.map(({ token_id }) => token_id));
}

/** Null for a token without any name. */
function describeOwnToken(
  token: SwapPickerInput['tokens'][number],
  chainId: number,
  address: string,
): SwapPickerToken | null {
  const name = token.name.trim();
  // A blank symbol borrows the name, and below a blank name borrows the symbol: " " and "Cat" give
  // "Cat" for both.
  const symbol = token.symbol.trim() || name;
  if (symbol === '') return null;
  const logoURI = bitgetTokenIcon(token.ext.bitgetIcon);
  return { chainId, address, symbol, name: name || symbol, isNative: false, logoURI };
}
