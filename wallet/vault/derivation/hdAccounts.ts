/*
 * Derives the accounts of a new HD wallet from its phrase and describes them as rows ready to be
 * sealed. A plan is turned into a list of chains and a number of passes, and each pass derives one
 * index on every chain of the list. The first account is derived separately beforehand, so that
 * callers can test for a duplicate, and is then handed back in for reuse.
 */
import { Network, WalletType } from '@/config/network';
import { DEFAULT_ENABLED_MAIN_NETWORKS } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import { delay } from '@/platform/clock/delay';
import { mnemonicToEvmAccount } from '@/wallet/evm/keys';
import { isValidPiMnemonic } from '@/wallet/pi/keys';
import { getNetworkAccountNamespace } from '../accountNamespaces';
import type { NewAccount } from '../createAccount';
import { clampHdAccountCount } from '../hdAccountCount';
import type { WalletEcosystem } from '../walletEcosystems';
import {
  type DerivedAccount,
  findEcosystemChain,
  HD_CHAINS_BESIDE_EVM,
  type HdChain,
} from './hdChains';

/**
 * Sorts run 100, 110, 120 and so on, which leaves room between neighbours.
 */
export const FIRST_SORT = 100;
export const SORT_STEP = 10;

export interface HdWalletPlan {
  phrase: string;
  /** Without one, the wallet gets an account on every chain that is enabled by default. */
  ecosystem?: WalletEcosystem;
  /**
   * Counts as 1 when left out and is clamped before use.
   */
  accountCount?: number;
}

/**
 * One entry stands for all EVM networks, since they share the same address; its rows are stored
 * under Ethereum.
 */
const EVM_CHAIN: HdChain = { network: Network.ETHEREUM, derive: mnemonicToEvmAccount };

/** The account by which a phrase is recognised when it is imported again. */
export function deriveFirstAccount({ phrase, ecosystem }: HdWalletPlan): Promise<DerivedAccount> {
  return chainOf(ecosystem ?? 'evm').derive(phrase, 0);
}

/**
 * Goes index by index, not chain by chain. With three chains and two passes, index 0 gets sorts
 * 100, 110 and 120, and index 1 gets 130, 140 and 150. `firstAccount` must come from the same
 * plan.
 */
export async function deriveInitialAccounts(
  plan: HdWalletPlan,
  walletId: string,
  firstAccount: DerivedAccount,
): Promise<NewAccount[]> {
  const accounts: NewAccount[] = [];
  const chains = listInitialChains(plan);
  const firstChain = chainOf(plan.ecosystem ?? 'evm');
  for (let index = 0; index < countPasses(plan); index++) {
    if (index > 0) await letScreenDraw();
    for (const chain of chains) {
      // Comparing by identity works because `chainOf` and the chain list hand out the same
      // objects. If the list lacks the first chain, `firstAccount` goes unused.
      const derived =
        index === 0 && chain === firstChain ? firstAccount : await chain.derive(plan.phrase, index);
      const sort = FIRST_SORT + SORT_STEP * accounts.length;
      accounts.push(describeHdAccount({ walletId, network: chain.network, index, sort, derived }));
    }
  }
  return accounts;
}

/**
 * Index 0 becomes "Account 1". The index and namespace are also stored in ext, so that later
 * numbering need not rely on the name.
 */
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
  // Ecosystems other than EVM hold one account per wallet, the same rule by which
  // `createNextDerivedEvmAccount` refuses them.
  return ecosystem && ecosystem !== 'evm' ? 1 : clampHdAccountCount(accountCount);
}

/**
 * A named ecosystem gives exactly its own chain, even if that is not enabled by default. Otherwise
 * EVM comes first, followed by the others in the order of `HD_CHAINS_BESIDE_EVM`.
 */
function listInitialChains({ phrase, ecosystem }: HdWalletPlan): HdChain[] {
  if (ecosystem) return [chainOf(ecosystem)];
  const evmChains = DEFAULT_ENABLED_MAIN_NETWORKS.some(isEvm) ? [EVM_CHAIN] : [];
  const chains = HD_CHAINS_BESIDE_EVM.filter(({ network }) =>
    DEFAULT_ENABLED_MAIN_NETWORKS.includes(network),
  );
  // Pi knows only phrases of 24 words; a shorter one is still a good wallet on the other chains.
  const isPiPhrase = isValidPiMnemonic(phrase);
  return [...evmChains, ...chains.filter(({ network }) => isPiPhrase || network !== Network.PI)];
}

function chainOf(ecosystem: WalletEcosystem): HdChain {
  const chain = ecosystem === 'evm' ? EVM_CHAIN : findEcosystemChain(ecosystem);
  // Reached for Bitcoin, which has a chain entry but no wallets of its own ecosystem.
  if (!chain) throw new Error('UNSUPPORTED_WALLET_ECOSYSTEM');
  return chain;
}

/**
 * Even a delay of zero gives the event loop a turn between passes, so a long derivation does not
 * hold the screen throughout.
 */
function letScreenDraw(): Promise<void> {
  return delay(0);
}
