import { useEffect } from 'react';
import { getDefaultEnabledNetwork, isNetworkEnabled } from '@/config/networkConfigs';
import { changeLanguage } from '@/ui/i18n/i18n';
import {
  useBootstrapHasHydrated,
  useBootstrapLanguage,
  useBootstrapSelectedNetwork,
  useSetBootstrapSelectedNetwork,
} from '@/wallet/store/bootstrap';

/** The app starts on one network; later the user may choose to see all, which is none here. */
let hasChosenFirstNetwork = false;

/** Keeps the texts and the selected network in step with the preferences. */
export function useRootRuntimeEffects(): void {
  const hasHydrated = useBootstrapHasHydrated();
  const language = useBootstrapLanguage();
  const selectedNetwork = useBootstrapSelectedNetwork();
  const setSelectedNetwork = useSetBootstrapSelectedNetwork();

  useEffect(() => {
    void changeLanguage(language ?? '');
  }, [language]);

  useEffect(() => {
    if (!hasHydrated) return;
    const needsNetwork = selectedNetwork
      ? !isNetworkEnabled(selectedNetwork)
      : !hasChosenFirstNetwork;
    hasChosenFirstNetwork = true;
    if (needsNetwork) setSelectedNetwork(getDefaultEnabledNetwork());
  }, [hasHydrated, selectedNetwork, setSelectedNetwork]);
}
