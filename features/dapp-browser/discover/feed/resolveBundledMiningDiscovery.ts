import { getMarudoMiningUrl } from '@/config/activityPages';
import { TESSAMUND_ICON_URL } from '@/config/deployment';
import { isMarudoTradingEntry } from '@/frame/app-config/marudoTrading';
import { normalizeBrowserUrl } from '../../normalizeBrowserUrl';
import { isMarudoDiscoverEntry } from '../../rules/marudoDiscoverEntry';
import type { DiscoverBanner, DiscoverFeed, DiscoverRecommendation } from '../discoverFeed';
import { BSC_EXPLORER_CODE, BUILT_IN_DISCOVER_DAPPS, isBundledDappDuplicate } from './builtInDapps';

export const MARUDO_MINING_CODE = 'marudo-mining';

const TESSAMUND_CODE = 'tessamund';
/** The one banner of the server that matters: it tells where the sibling service is. */
const TESSAMUND_BANNER_CODE = 'tessamund-testnet-live-20260930';

/** What the app itself says about its entries. */
export interface DiscoveryTexts {
  title: string;
  description: string;
  actionLabel: string;
  category: string;
  bscExplorerTitle: string;
  bscExplorerDescription: string;
}

interface Discovery {
  banners: DiscoverBanner[];
  recommendations: DiscoverRecommendation[];
}

/** The app's own entries around those of the catalogue. */
export function resolveBundledMiningDiscovery(
  texts: DiscoveryTexts,
  remoteBanners: readonly DiscoverBanner[],
  remoteRecommendations: readonly DiscoverRecommendation[],
  hidesMarudo: boolean,
): Discovery {
  const tessamund = findTessamundEntry(texts, remoteBanners);
  const remote = remoteRecommendations.filter(
    (entry) =>
      !isMarudoDiscoverEntry(entry) &&
      !(hidesMarudo && isMarudoDiscoveryShortcut(entry)) &&
      !(tessamund && isSameEntry(entry, tessamund)) &&
      !isBundledDappDuplicate(entry),
  );
  const mining = hidesMarudo ? null : buildMiningEntries(texts);
  return {
    banners: mining ? [mining.banner] : [],
    recommendations: [
      ...(mining ? [mining.recommendation] : []),
      ...(tessamund ? [tessamund] : []),
      ...remote,
      ...BUILT_IN_DISCOVER_DAPPS.map((dapp) =>
        dapp.code === BSC_EXPLORER_CODE
          ? { ...dapp, name: texts.bscExplorerTitle, description: texts.bscExplorerDescription }
          : dapp,
      ),
    ],
  };
}

/** An entry or trade page of the mining service, which has nothing to offer on a test network. */
export function isMarudoDiscoveryShortcut(entry: {
  code: string;
  launchUrl?: string;
  targetUrl?: string;
}): boolean {
  return (
    isMarudoDiscoverEntry(entry) ||
    isMarudoTradingEntry(entry.code, entry.launchUrl || entry.targetUrl)
  );
}

/** The items of the catalogue as rows, each with the name of its category. */
export function resolveRemoteDiscoverRecommendations(
  feed: DiscoverFeed | undefined,
): DiscoverRecommendation[] {
  const { items = [], categories = [] } = feed ?? {};
  const names = new Map(categories.map(({ code, name }) => [code, name]));
  return items.map(({ categoryCode, ...item }) => ({ ...item, category: names.get(categoryCode) }));
}

function buildMiningEntries(texts: DiscoveryTexts) {
  const url = getMarudoMiningUrl();
  const banner: DiscoverBanner = {
    code: MARUDO_MINING_CODE,
    title: texts.title,
    subtitle: texts.description,
    actionLabel: texts.actionLabel,
    bundledArtwork: 'marudo-mining',
    imageUrl: '',
    targetUrl: url,
    openType: 'dapp',
    sortOrder: -1,
  };
  const recommendation: DiscoverRecommendation = {
    code: MARUDO_MINING_CODE,
    name: texts.title,
    description: texts.description,
    iconUrl: '',
    launchUrl: url,
    category: texts.category,
  };
  return { banner, recommendation };
}

function findTessamundEntry(
  texts: DiscoveryTexts,
  banners: readonly DiscoverBanner[],
): DiscoverRecommendation | undefined {
  const banner = banners.find(({ code }) => code === TESSAMUND_BANNER_CODE);
  return (
    banner && {
      code: TESSAMUND_CODE,
      name: 'Tessamund',
      description: banner.title || 'Tessamund',
      iconUrl: TESSAMUND_ICON_URL,
      launchUrl: banner.targetUrl,
      category: texts.category,
    }
  );
}

function isSameEntry(entry: DiscoverRecommendation, own: DiscoverRecommendation): boolean {
  const url = normalizeBrowserUrl(entry.launchUrl);
  return entry.code === own.code || (url !== null && url === normalizeBrowserUrl(own.launchUrl));
}
