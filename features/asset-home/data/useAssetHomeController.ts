/*
 * Gathers what the asset home screen shows and does: the selection, display settings, the total,
 * refreshing and navigation. The refresher reports back through two callbacks that set state, one
 * when the cached rows are read and one when a run has ended. A failed end switches on the
 * repeated look, which goes through the same refresher and so shares its running request.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useAppStore } from '@/wallet/store/appStore';
import { createHomeRefresher } from './homeRefresher';
import { useAssetHomeAccountTotalInUSD } from './useAssetHomeAccountTotalInUSD';
import { useExtraTokenPricesQuery } from './useExtraTokenPricesQuery';

export function useAssetHomeController() {
  const router = useRouter();
  const selection = useSelectedAccount();
  const [openWalletSelect, setOpenWalletSelect] = useState(false);
  const [initialCacheReady, setInitialCacheReady] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  // Created in the state's initialiser so that it outlives renders: the running request and the
  // cooldown live in its closure, and a new refresher on each render would lose both.
  const [{ request, lookAgain }] = useState(() =>
    createHomeRefresher({
      onCacheLoaded: () => setInitialCacheReady(true),
      onEnd: setHasFailed,
    }),
  );
  // hasFailed comes from onEnd, so a later run that ends well turns this off again.
  useLookAgain(hasFailed, lookAgain);
  const refreshCorePrices = useExtraTokenPricesQuery();

  return {
    ...selection,
    hideBalance: useAppStore((state) => state.hideBalance),
    setHideBalance: useAppStore((state) => state.setHideBalance),
    fiatCurrency: useAppStore((state) => state.fiatCurrency),
    openWalletSelect,
    setOpenWalletSelect,
    /** False until the rows were read for the first time, with success or not. */
    initialCacheReady,
    totalAssetValue: useAssetHomeAccountTotalInUSD(),
    /** Resolves to whether all went well. */
    onRefresh: () => {
      // Runs beside the refresh without being awaited; the promise given back tells nothing about
      // these prices.
      void refreshCorePrices();
      return request('manual');
    },
    // Within 15 seconds of the last successful automatic run for the same account and network this
    // resolves to true without reading.
    onAutoRefresh: () => request('auto'),
    onSend: () => router.push('/select-token?next=/token/send-input-address'),
    // Without a selected network the person picks one first and is then led on to the receive
    // page.
    onReceive: () =>
      router.push(
        selection.selectedNetwork
          ? '/receive'
          : '/select-network?next=/receive&shouldSelectNetwork=true',
      ),
    onRecord: () => router.push('/record'),
    onTokenManagement: () => router.push('/token/management'),
    onSelectNetwork: () => router.push('/select-network'),
  };
}
