/*
 * Joins the server's banners and recommendations with the bundled entries, whose texts are
 * translated here and passed in.
 */
import { useT } from '@/ui/i18n/t';
import { useDiscoverFeedQuery } from '../../useDiscoverFeedQuery';
import {
  resolveBundledMiningDiscovery,
  resolveRemoteDiscoverRecommendations,
} from '../feed/resolveBundledMiningDiscovery';

/** What the discover tab offers. Without the server it is the app's own entries alone. */
export function useDiscovery(hidesMarudo: boolean) {
  const t = useT();
  const { data, isPending } = useDiscoverFeedQuery();
  const texts = {
    title: t('discover.marudoMiningTitle'),
    description: t('discover.marudoMiningDescription'),
    actionLabel: t('discover.marudoMiningAction'),
    category: t('discover.dappCategory'),
    bscExplorerTitle: t('discover.bscExplorerTitle'),
    bscExplorerDescription: t('discover.bscExplorerDescription'),
  };
  // Before data arrives, or when it fails with none, the banners fall back to an empty list and
  // the resolver is still called, so callers need no case of their own for it.
  const { banners, recommendations } = resolveBundledMiningDiscovery(
    texts,
    data?.banners ?? [],
    resolveRemoteDiscoverRecommendations(data),
    hidesMarudo,
  );
  return { banners, recommendations, isLoading: isPending };
}
