import { Network, WalletType } from '@/config/network';
import { DEFAULT_ENABLED_MAIN_NETWORKS } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import { mnemonicToEvmAccount } from '@/wallet/evm/keys';
import { isValidPiMnemonic } from '@/wallet/pi/keys';
import { getNetworkAccountNamespace } from '../accountNamespaces';
import type { NewAccount } from '../createAccount';
import { clampHdAccountCount } from '../hdAccountCount';
import type { WalletEcosystem } from '../walletEcosystems';
import {
  type DerivedAccount,
  findEcosystemSeed,
  HD_NAMESPACE_SEEDS,
  type HdNamespaceSeed,
} from './hdNamespaceSeeds';

export const FIRST_SORT = 100;
export const SORT_STEP = 10;

export interface HdWalletPlan {
  phrase: string;
  /** Without one, the wallet gets an account on every chain that is enabled by default. */
  ecosystem?: WalletEcosystem;
  accountCount?: number;
}

const EVM_SEED: HdNamespaceSeed = { network: Network.ETHEREUM, derive: mnemonicToEvmAccount };

/** The account by which a phrase is recognised when it is imported again. */
export function deriveFirstAccount({ phrase, ecosystem }: HdWalletPlan): Promise<DerivedAccount> {
  return seedOf(ecosystem ?? 'evm').derive(phrase, 0);
}

export async function deriveInitialAccounts(
  plan: HdWalletPlan,
  walletId: string,
  firstAccount: DerivedAccount,
): Promise<NewAccount[]> {
  const accounts: NewAccount[] = [];
  const seeds = listInitialSeeds(plan);
  const firstSeed = seedOf(plan.ecosystem ?? 'evm');
  for (let index = 0; index < countPasses(plan); index++) {
    if (index > 0) await letScreenDraw();
    for (const seed of seeds) {
      const derived =
        index === 0 && seed === firstSeed ? firstAccount : await seed.derive(plan.phrase, index);
      const sort = FIRST_SORT + SORT_STEP * accounts.length;
      accounts.push(describeHdAccount({ walletId, network: seed.network, index, sort, derived }));
    }
  }
  return accounts;
}

export function describeHdAccount(input: {
  walletId: string;
  network: Network;
  index: number;
  sort: number;
  derived: DerivedAccount;
}): NewAccount {
  const { walletId, network, index, sort, derived } = input;
  return {
    privateKey: derived.privateKey,
    fields: {
      name: `Account ${index + 1}`,
      wallet_id: walletId,
      wallet_type: WalletType.HD,
      network,
      address: derived.address,
      bip44_path: derived.bip44_path,
      sort,
      ext: { accountNamespace: getNetworkAccountNamespace(network), derivationIndex: index },
    },
  };
}

function countPasses({ ecosystem, accountCount = 1 }: HdWalletPlan): number {
  return ecosystem && ecosystem !== 'evm' ? 1 : clampHdAccountCount(accountCount);
}

function listInitialSeeds({ phrase, ecosystem }: HdWalletPlan): HdNamespaceSeed[] {
  if (ecosystem) return [seedOf(ecosystem)];
  const evmSeeds = DEFAULT_ENABLED_MAIN_NETWORKS.some(isEvm) ? [EVM_SEED] : [];
  const seeds = HD_NAMESPACE_SEEDS.filter(({ network }) =>
    DEFAULT_ENABLED_MAIN_NETWORKS.includes(network),
  );
  // Pi knows only phrases of 24 words; a shorter one is still a good wallet on the other chains.
  const isPiPhrase = isValidPiMnemonic(phrase);
  return [...evmSeeds, ...seeds.filter(({ network }) => isPiPhrase || network !== Network.PI)];
}

function seedOf(ecosystem: WalletEcosystem): HdNamespaceSeed {
  const seed = ecosystem === 'evm' ? EVM_SEED : findEcosystemSeed(ecosystem);
  if (!seed) throw new Error('UNSUPPORTED_WALLET_ECOSYSTEM');
  return seed;
}

function letScreenDraw(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, 0));
}
