import { isRecord } from '@/api/isRecord';

/** An asset that the social wallet keeps. */
interface SocialWalletAssetDefinition {
  /** The smallest amount that the wallet handles. */
  readonly unit: string;
  /** Decimals of the wallet's amounts. */
  readonly packetDecimals: number;
  readonly chainDecimals: number;
  /** In lower case; "" for the chain's own coin. */
  readonly tokenAddress: string;
  readonly displaySymbol: string;
  /** "" where the contract's code isn't checked. */
  readonly runtimeCodeHash: string;
}

export type SocialWalletAsset = 'USDT' | 'USDC' | 'BNB';

export const SOCIAL_WALLET_ASSETS: Readonly<
  Record<SocialWalletAsset, SocialWalletAssetDefinition>
> = Object.freeze({
  USDT: Object.freeze({
    unit: '0.01',
    packetDecimals: 2,
    chainDecimals: 18,
    tokenAddress: '0x55d398326f99059ff775485246999027b3197955',
    displaySymbol: 'USDT',
    runtimeCodeHash: '',
  }),
  USDC: Object.freeze({
    unit: '0.01',
    packetDecimals: 2,
    chainDecimals: 18,
    tokenAddress: '0x8ac76a51cc950d9822d68b83fe1ad97b32cd580d',
    displaySymbol: 'USDC',
    runtimeCodeHash: '',
  }),
  BNB: Object.freeze({
    unit: '0.000001',
    packetDecimals: 6,
    chainDecimals: 18,
    tokenAddress: '',
    displaySymbol: 'BNB',
    runtimeCodeHash: '',
  }),
});

/** The one chain on which the social wallet lives. What the service says is held against this. */
export interface SocialWalletNetworkPolicy {
  readonly selection: string;
  readonly chainId: number;
  readonly policyVersion: string;
  readonly registryHash: string;
  readonly networkKind: string;
  readonly networkName: string;
  /** Tokens without value: services must then name the whole policy. */
  readonly testAsset: boolean;
  readonly rpcPath: string;
  readonly assets: typeof SOCIAL_WALLET_ASSETS;
}

const POLICY: SocialWalletNetworkPolicy = Object.freeze({
  selection: 'legacy56',
  chainId: 56,
  policyVersion: 'zanthorel-social-bsc56-v1',
  registryHash: '',
  networkKind: 'bsc-mainnet',
  networkName: 'BNB Smart Chain',
  testAsset: false,
  rpcPath: '',
  assets: SOCIAL_WALLET_ASSETS,
});
const PROVED = ['policyVersion', 'registryHash', 'networkKind', 'testAsset'] as const;
const CONTRACT_KEYS = ['assetContract', 'contract', 'tokenAddress'] as const;
const OPTIONAL_TERMS = ['chainDecimals', 'displaySymbol', 'runtimeCodeHash'] as const;

export function isSocialWalletAsset(value: unknown): value is SocialWalletAsset {
  return typeof value === 'string' && Object.hasOwn(SOCIAL_WALLET_ASSETS, value);
}

/** For what is only shown. */
export function getSocialWalletNetworkPolicy(): SocialWalletNetworkPolicy {
  return POLICY;
}

/** For what moves money, or is signed. */
export function requireSocialWalletExecutionPolicy(): SocialWalletNetworkPolicy {
  return POLICY;
}

/** Fails for an answer that speaks of another network. */
export function requireSocialWalletPolicyProof(reply: unknown): SocialWalletNetworkPolicy {
  const isProved =
    isRecord(reply) &&
    reply.chainId === POLICY.chainId &&
    PROVED.every((name) =>
      POLICY.testAsset || Object.hasOwn(reply, name) ? reply[name] === POLICY[name] : true,
    );
  if (!isProved) throw new Error('SOCIAL_WALLET_NETWORK_POLICY_MISMATCH');
  return POLICY;
}

/** Fails for a record that means another token than this app does by the same name. */
export function requireSocialWalletAssetDefinition(record: unknown): SocialWalletAssetDefinition {
  if (!isRecord(record)) throw new Error('SOCIAL_WALLET_NETWORK_POLICY_MISMATCH');
  const symbol = record.asset ?? record.symbol;
  const isNamedOnce =
    !Object.hasOwn(record, 'asset') ||
    !Object.hasOwn(record, 'symbol') ||
    record.asset === record.symbol;
  if (!isSocialWalletAsset(symbol) || !isNamedOnce) throw assetMismatch();
  const definition = SOCIAL_WALLET_ASSETS[symbol];
  const contracts = CONTRACT_KEYS.filter((name) => Object.hasOwn(record, name));
  const isSame =
    record.chainId === POLICY.chainId &&
    (record.scale ?? record.packetDecimals) === definition.packetDecimals &&
    record.unit === definition.unit &&
    contracts.length > 0 &&
    contracts.every((name) => isContract(record[name], definition.tokenAddress)) &&
    OPTIONAL_TERMS.every(
      (name) => !Object.hasOwn(record, name) || record[name] === definition[name],
    );
  if (!isSame) throw assetMismatch();
  return definition;
}

function isContract(value: unknown, tokenAddress: string): boolean {
  return typeof value === 'string' && value.toLowerCase() === tokenAddress;
}

function assetMismatch(): Error {
  return new Error('SOCIAL_WALLET_ASSET_POLICY_MISMATCH');
}
