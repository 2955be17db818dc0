import { formatUnits } from 'viem';
import { type Network, TxStatus } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isNativeTokenAddress, NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { normalizeAddress } from '../sources/txDirection';
import type { TxDraft } from '../sources/types';
import { hasValue } from './txRows';
import type { HistoryDrafts } from './types';

interface TokenMeta {
  symbol: string;
  decimals: number;
}

interface SwapScope {
  walletAddress: string;
  network: Network;
  /** By the contract in lower case. */
  findTokenMeta: (contract: string) => TokenMeta | undefined;
}

/** The drafts of one transaction. */
interface TransactionPieces {
  natives: TxDraft[];
  tokens: TxDraft[];
}

/**
 * Services tell a swap as a call and one transfer for each token. Where a transaction took one asset
 * from the wallet and brought it another, one draft takes the place of these pieces.
 */
export function consolidateRemoteSwapDrafts({
  nativeDrafts,
  tokenDrafts,
  ...scope
}: HistoryDrafts & SwapScope): TxDraft[] {
  const transactions = new Map<string, TransactionPieces>();
  const piecesOf = ({ tx_hash }: TxDraft) => {
    const pieces = transactions.get(tx_hash) ?? { natives: [], tokens: [] };
    transactions.set(tx_hash, pieces);
    return pieces;
  };
  for (const draft of nativeDrafts) piecesOf(draft).natives.push(draft);
  for (const draft of tokenDrafts) piecesOf(draft).tokens.push(draft);

  return [...transactions.values()].flatMap((pieces) => {
    const swap = foldSwap(pieces, tallyAssets(pieces, scope), scope);
    if (swap) return [swap];
    const { natives, tokens } = pieces;
    // A call that moved no coin says nothing that its token transfers don't.
    return tokens.length > 0 ? [...natives.filter(hasValue), ...tokens] : natives;
  });
}

interface LegAsset extends Partial<TokenMeta> {
  /** `NATIVE_TOKEN_ADDRESS`, or the contract in lower case. */
  tokenAddress: string;
}

/** What a transaction did to the wallet's holding of one asset. */
interface AssetTally extends LegAsset {
  /** In the smallest unit; negative for what the wallet gave. */
  netUnits: bigint;
  sampleOutgoing?: TxDraft;
  sampleIncoming?: TxDraft;
}

function tallyAssets({ natives, tokens }: TransactionPieces, scope: SwapScope): AssetTally[] {
  const wallet = normalizeAddress(scope.walletAddress);
  const tallies = new Map<string, AssetTally>();
  function count(draft: TxDraft, asset: LegAsset | undefined) {
    const isOutgoing = normalizeAddress(draft.from_address) === wallet;
    const isIncoming = normalizeAddress(draft.to_address) === wallet;
    if (!asset || isOutgoing === isIncoming || !/^0*[1-9]\d*$/.test(draft.value)) return;
    const tally = tallies.get(asset.tokenAddress) ?? { ...asset, netUnits: 0n };
    tallies.set(asset.tokenAddress, tally);
    if (isIncoming) {
      tally.netUnits += BigInt(draft.value);
      tally.sampleIncoming ??= draft;
    } else {
      tally.netUnits -= BigInt(draft.value);
      tally.sampleOutgoing ??= draft;
    }
  }
  for (const draft of natives) count(draft, describeCoin(draft, scope.network));
  for (const draft of tokens) count(draft, resolveLegAsset(draft, scope));
  return [...tallies.values()];
}

function resolveLegAsset(draft: TxDraft, scope: SwapScope): LegAsset | undefined {
  const { token } = draft.ext;
  if (token?.is_native || isNativeTokenAddress(token?.address)) {
    return describeCoin(draft, scope.network);
  }
  const tokenAddress = normalizeAddress(token?.address);
  if (!tokenAddress) return undefined;
  const known = scope.findTokenMeta(tokenAddress);
  return {
    tokenAddress,
    symbol: token?.symbol || known?.symbol,
    decimals: token?.decimals ?? known?.decimals,
  };
}

function describeCoin({ ext }: TxDraft, network: Network): LegAsset {
  const { symbol, decimals } = NetworkConfigs[network];
  return {
    tokenAddress: NATIVE_TOKEN_ADDRESS,
    symbol: ext.token?.symbol || symbol,
    decimals: ext.token?.decimals ?? decimals,
  };
}

/** Nothing unless the wallet gave one asset and got another. */
function foldSwap(
  { natives, tokens }: TransactionPieces,
  assets: readonly AssetTally[],
  { walletAddress, network }: SwapScope,
): TxDraft | undefined {
  const given = findGreatest(assets.filter(({ netUnits }) => netUnits < 0n));
  const gotten = findGreatest(assets.filter(({ netUnits }) => netUnits > 0n));
  if (!given?.sampleOutgoing || !gotten?.sampleIncoming) return undefined;
  const { sampleOutgoing } = given;
  const { sampleIncoming } = gotten;
  const pieces = [...natives, ...tokens];
  const hasFailed = pieces.some(({ status }) => status === TxStatus.FAILED);
  return {
    tx_hash: sampleOutgoing.tx_hash,
    network,
    from_address: normalizeAddress(walletAddress),
    to_address: natives[0]?.to_address ?? sampleOutgoing.to_address ?? sampleIncoming.from_address,
    value: String(-given.netUnits),
    fee: pieces.find(({ fee }) => fee)?.fee ?? null,
    block_timestamp: Math.max(...pieces.map((piece) => piece.block_timestamp)),
    status: hasFailed ? TxStatus.FAILED : sampleOutgoing.status,
    ext: {
      source: sampleOutgoing.ext.source,
      direction: 'outgoing',
      blockNumber: pieces[0]?.ext.blockNumber,
      type: 'swap',
      transferId: 'swap',
      sourceSymbol: given.symbol,
      sourceAmount: formatUnitsSafe(-given.netUnits, given.decimals, sampleOutgoing),
      sourceTokenAddress: given.tokenAddress,
      sourceIsNative: given.tokenAddress === NATIVE_TOKEN_ADDRESS,
      destinationSymbol: gotten.symbol,
      destinationAmount: formatUnitsSafe(gotten.netUnits, gotten.decimals, sampleIncoming),
      destinationTokenAddress: gotten.tokenAddress,
      destinationIsNative: gotten.tokenAddress === NATIVE_TOKEN_ADDRESS,
    },
  };
}

/** The first among equals. */
function findGreatest(assets: readonly AssetTally[]): AssetTally | undefined {
  return assets.reduce<AssetTally | undefined>(
    (best, asset) => (best && best.netUnits >= asset.netUnits ? best : asset),
    undefined,
  );
}

/** Without the token's decimals, what the service told of one of its transfers has to do. */
function formatUnitsSafe(units: bigint, decimals: number | undefined, sample: TxDraft): string {
  if (decimals !== undefined) return formatUnits(units, decimals);
  return sample.ext.amount?.trim() || String(units);
}
