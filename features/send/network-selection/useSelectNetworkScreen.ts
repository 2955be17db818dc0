/*
 * Drives the screen on which the user picks a network or all of them. A choice goes into the app
 * store, and a plan made from it and the route's parameters decides whether the screen asks again,
 * moves on or goes back. The lists shown follow the user's network preferences.
 */
import { useRouter } from 'expo-router';
import type { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useSimpleToast } from '@/ui/toast/useAppToast';
import { useAppStore } from '@/wallet/store/appStore';
import { useNetworkSelectionSections } from '../networkSelection';
import { resolveNetworkSelectionPlan, resolveSafeSelectedNetwork } from './networkSelectionPlan';

export function useSelectNetworkScreen() {
  const t = useT();
  const router = useRouter();
  const { showToast } = useSimpleToast();
  const next = useRouteText('next');
  const shouldSelectNetwork = useRouteText('shouldSelectNetwork');
  const selectedNetwork = useAppStore((state) => state.selectedNetwork);
  const setSelectedNetwork = useAppStore((state) => state.setSelectedNetwork);
  const developerMode = useAppStore((state) => state.developerMode);
  const { mainNets, testNets } = useNetworkSelectionSections();

  /** Nothing selects all networks. */
  const selectNetwork = (network?: Network) => {
    // Planned with the argument, since selectedNetwork from this render still holds the previous
    // choice.
    const plan = resolveNetworkSelectionPlan({
      selectedNetwork: network,
      next,
      shouldSelectNetwork,
    });
    // Stored before the plan is acted on, so a refused choice of all networks is the selection,
    // too, while the screen stays open.
    setSelectedNetwork(network);
    if (plan.kind === 'refuse') {
      showToast({ message: t('web3.pleaseSelectNetwork'), action: 'warning' });
      return;
    }
    // No network is reported as "all", and one without a known id as "unknown".
    const chain_id = network ? (networkToNetworkId(network) ?? 'unknown') : 'all';
    trackClientEvent('network_selected', { chain_id, source: 'network_picker' }, true);
    // Replacing takes the picker out of the history, so going back from the next screen doesn't
    // return to it.
    if (plan.kind === 'replace') router.replace(plan.href);
    else goBackOrHome();
  };

  return {
    developerMode,
    mainNets,
    testNets,
    safeSelectedNetwork: resolveSafeSelectedNetwork(selectedNetwork),
    selectNetwork,
    openDeveloperSettings: () => router.push('/config/network-management'),
  };
}
