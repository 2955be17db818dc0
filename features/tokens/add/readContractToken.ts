import { captureError } from '@/api/log/captureError';
import { Network } from '@/config/network';
import { isEvm, isSolana, networkToNetworkId } from '@/config/networkFamilies';
import { getSwapTokenByContract } from '@/features/swap/getSwapTokenByContract';
import { bitgetTokenIcon } from '@/ui/icons/bitgetTokenIcon';
import { BSC_CHAIN_ID } from '@/wallet/cache/bscCoreMarket';
import type { TokenFields } from '@/wallet/db/tokenCatalogue';
import { createEvmClient } from '@/wallet/evm/client';
import { getErc20Info } from '@/wallet/evm/tokenInfo';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import { tronAddressToHex, tronHexToAddress } from '@/wallet/tron/address';
import { getTrc20Metadata } from '@/wallet/tron/tokenMetadata';
import { validateTokenContractAddress } from './contractAddress';

export interface ContractTokenQuery {
  address: string;
  network: Network;
  /** Tron reads contracts in the name of an account. */
  accountAddress: string;
  /** The user comes from the swap page, whose provider knows the token's icon. */
  fromSwap: boolean;
  /** For a Solana token that tells no name of its own. */
  typed: { name: string; symbol: string };
  signal: AbortSignal;
}

/** After the tokens that the app knows. */
const ADDED_TOKEN_SORT = 210;

/** Null when the network has no such token. */
export async function readContractToken(query: ContractTokenQuery): Promise<TokenFields | null> {
  const { address, network } = query;
  const check = validateTokenContractAddress(address, network);
  if (!check.isValid) return null;
  if (check.kind === 'tron') return readTronToken(query);
  // The form alone doesn't tell the chain: a mint must not be stored as a token of an EVM network.
  if (check.kind === 'evm') return isEvm(network) ? readEvmToken(query) : null;
  return isSolana(network) ? readSolanaToken(query) : null;
}

async function readTronToken(query: ContractTokenQuery): Promise<TokenFields> {
  const { network, accountAddress } = query;
  const address = tronHexToAddress(tronAddressToHex(query.address));
  const metadata = await getTrc20Metadata(network, accountAddress, address);
  return { ...metadata, address, network, sort: ADDED_TOKEN_SORT, ext: {} };
}

async function readEvmToken(query: ContractTokenQuery): Promise<TokenFields | null> {
  const { address, network } = query;
  const [info, swapToken] = await Promise.all([
    createEvmClient(network).then((client) => getErc20Info({ client, address })),
    readSwapToken(query),
  ]);
  if (!info) return null;
  const icon =
    swapToken?.decimals === info.decimals ? bitgetTokenIcon(swapToken.logoURI) : undefined;
  return { ...info, network, sort: ADDED_TOKEN_SORT, ext: icon ? { bitgetIcon: icon } : {} };
}

/** Only for the icon, so its failure is none of the token's. */
async function readSwapToken({ address, network, fromSwap, signal }: ContractTokenQuery) {
  if (!fromSwap || networkToNetworkId(network) !== BSC_CHAIN_ID) return null;
  return getSwapTokenByContract(BSC_CHAIN_ID, address, { signal }).catch(() => null);
}

async function readSolanaToken(query: ContractTokenQuery): Promise<TokenFields | null> {
  const { address, network, typed } = query;
  const { createSolanaClient, getSPLInfo, getSPLMetadata } = await loadSolanaChain();
  const client = createSolanaClient(network !== Network.SOLANA_DEVNET);
  const info = await getSPLInfo({ client, address });
  if (!info) return null;
  try {
    const metadata = await getSPLMetadata({ client, mintAddress: address });
    return {
      ...info,
      name: metadata?.name || typed.name,
      symbol: metadata?.symbol || typed.symbol,
      network,
      sort: ADDED_TOKEN_SORT,
      ext: { uri: metadata?.uri ?? '' },
    };
  } catch (error) {
    captureError(error, { context: 'load_spl_metadata' });
    return null;
  }
}
