/*
 * Serves the mining page with wallet and device readings, access to mining, and a wallet on the
 * right network. The user can change wallet or page while a call waits, so the scope that came
 * with the call is compared with the current one afterwards. How strictly depends on the call:
 * authorization wants the very same scope object and readings want the same wallet. The two calls
 * that switch the network compare only the page's url, since the switch may itself replace the
 * scope.
 */
import { router } from 'expo-router';
import { MARUDO_TOKEN_ADDRESS } from '@/config/deployment';
import { Network } from '@/config/network';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { t } from '@/ui/i18n/t';
import { isPiAddress } from '@/wallet/pi/address';
import { useAppStore } from '@/wallet/store/appStore';
import { createBridgeError } from '../../scripts/bridgeError';
import { authorizeMarudoMining } from '../mining/authorizeMarudoMining';
import { getDeviceRiskIdentity } from '../mining/getDeviceRiskIdentity';
import { getMarudoTokenBalance } from '../mining/getMarudoTokenBalance';
import { requireSameWallet, scopeChanged } from '../pageScope';
import { resolveMarudoWalletNetwork } from '../resolveMarudoWalletNetwork';
import type { PageCall, TrustedPageMethods } from '../trustedPageMethod';

/** What the mining page needs of wallet and device. */
export const miningMethods: TrustedPageMethods = {
  authorizeMarudoMining: { capability: 'mining', run: authorizeMining },
  getDeviceRiskIdentity: {
    capability: 'mining',
    // The reading is already under way when it is handed over; the wallet is compared once it has
    // finished.
    run: (call) => readForWallet(call, getDeviceRiskIdentity()),
  },
  getMarudoTokenBalance: {
    capability: 'mining',
    run: (call) => readForWallet(call, getMarudoTokenBalance(call.scope.address)),
  },
  openMarudoTokenAdd: { capability: 'mining', run: openTokenAdd },
  prepareMarudoMiningWallet: { capability: 'mining', run: prepareMiningWallet },
};

async function authorizeMining({ params, scope, getScope }: PageCall) {
  if (!scope.address) throw createBridgeError('MARUDO_MINING_WALLET_REQUIRED', 4100);
  const requireSameScope = () => {
    // Compared by identity, so a new scope object with equal values counts as a change too.
    if (getScope() !== scope) throw scopeChanged();
  };
  const grant = await authorizeMarudoMining(params, requireSameScope);
  // Covers the time up to the grant's arrival: it isn't handed to a page whose scope was replaced
  // meanwhile.
  requireSameScope();
  return grant;
}

async function readForWallet<Result>(call: PageCall, reading: Promise<Result>) {
  const result = await reading;
  requireSameWallet(call);
  return result;
}

async function openTokenAdd({ scope, getScope, host }: PageCall) {
  await host.requestNetworkSwitch(Network.BSC);
  if (getScope()?.url !== scope.url) throw createBridgeError('活动页面已切换', 4100);
  router.push({ pathname: '/token/add', params: { contractAddress: MARUDO_TOKEN_ADDRESS } });
  return { opened: true };
}

async function prepareMiningWallet({ params, scope, getScope, host }: PageCall) {
  const network = resolveMarudoWalletNetwork(scope.url);
  if (!network) throw createBridgeError('MARUDO_WALLET_NETWORK_UNAVAILABLE', 4100);
  // A page that names no network accepts the one resolved from its url. The default replaces only
  // undefined, so null ends as a mismatch.
  const { expectedNetwork = network } = params;
  if (expectedNetwork !== network) throw networkMismatch();
  if (network === Network.PI_TESTNET) requirePiTestnet();
  // With the right network and a Pi address in place, the host isn't asked to switch.
  if (scope.network === network && isPiAddress(scope.address)) {
    return { ready: true, address: scope.address, network };
  }
  const account = await host.requestNetworkSwitch(network);
  // The account that the switch returned is tested as well, because a finished switch alone
  // doesn't prove the network or the kind of address.
  const isPrepared =
    getScope()?.url === scope.url && account.network === network && isPiAddress(account.address);
  if (!isPrepared) throw networkMismatch();
  return { ready: true, address: account.address, network };
}

const networkMismatch = () => createBridgeError('MARUDO_WALLET_NETWORK_MISMATCH', 4100);

/** The user may have hidden the network; the page isn't kept waiting for a change of mind. */
function requirePiTestnet(): void {
  const { showTestNetworks, enabledTestNetworks } = useAppStore.getState();
  if (showTestNetworks && enabledTestNetworks.includes(Network.PI_TESTNET)) return;
  showSystemAlert(
    t('marudoAsset.piTestnetDisabledTitle'),
    t('marudoAsset.piTestnetDisabledMessage'),
    [
      { text: t('marudoAsset.cancel'), style: 'cancel' },
      {
        text: t('marudoAsset.enablePiTestnet'),
        // Leads to the settings only; the call has failed by then, so the page has to ask again.
        onPress: () => router.push('/config/network-management'),
      },
    ],
  );
  throw createBridgeError('PI_TESTNET_DISABLED', 4902);
}
