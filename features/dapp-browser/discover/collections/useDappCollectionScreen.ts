import { useDappStore } from '../../stores/dappStore';

export type DappCollectionMode = 'favorite' | 'recent';

export function useDappCollectionScreen(mode: DappCollectionMode) {
  const store = useDappStore();
  return mode === 'favorite'
    ? {
        titleKey: 'dapp.tag.my' as const,
        dapps: store.favoriteDapps,
        deleteDapp: store.deleteFavoriteDapp,
      }
    : {
        titleKey: 'dapp.tag.recent' as const,
        dapps: store.recentDapps,
        deleteDapp: store.deleteRecentDapp,
      };
}
