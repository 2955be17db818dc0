import { useRouter } from 'expo-router';
import { useState } from 'react';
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
  const [refresh] = useState(() => createHomeRefresher(() => setInitialCacheReady(true)));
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
      void refreshCorePrices();
      return refresh('manual');
    },
    onAutoRefresh: () => refresh('auto'),
    onSend: () => router.push('/select-token?next=/token/send-input-address'),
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
