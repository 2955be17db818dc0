import { startBackend, success } from '@/api/wallet-core/testing/backend';
import {
  MARUDO_PRODUCTION_HOST,
  PANCAKESWAP_DOMAIN,
  PRODUCTION_ACTIVITY_ORIGIN,
  TESSAMUND_SITES,
  TEST_ACTIVITY_ORIGIN,
} from '@/config/deployment';
import type { DiscoverFeed } from '../discoverFeed';
import { fetchDiscoverFeed, normalizeDiscoverLocale } from '../fetchDiscoverFeed';
import { resolveRemoteDiscoverLaunchUrl } from './activityLaunchUrl';
import {
  resolveBundledMiningDiscovery,
  resolveRemoteDiscoverRecommendations,
} from './resolveBundledMiningDiscovery';

const item = (code: string, launchUrl: string, changes = {}) => ({
  code,
  name: code,
  description: '',
  iconUrl: '',
  launchUrl,
  categoryCode: 'tools',
  ...changes,
});

const tessamundBanner = {
  code: 'tessamund-testnet-live-20260930',
  imageUrl: '',
  targetUrl: `${TESSAMUND_SITES[0]?.origin}/`,
  openType: 'webview',
  sortOrder: 1,
};

const texts = {
  title: 'Mining',
  description: '',
  actionLabel: '',
  category: 'Dapp',
  bscExplorerTitle: 'Explorer',
  bscExplorerDescription: '',
};

function discover(feed: Partial<DiscoverFeed>, hidesMarudo = false) {
  const whole = { banners: [], categories: [], items: [], ...feed };
  return resolveBundledMiningDiscovery(
    texts,
    whole.banners,
    resolveRemoteDiscoverRecommendations(whole),
    hidesMarudo,
  );
}

const names = (feed: Partial<DiscoverFeed>, hidesMarudo?: boolean) =>
  discover(feed, hidesMarudo).recommendations.map(({ name }) => name);

const OWN = ['market.example', 'PancakeSwap', 'Explorer'];

test('the catalogue loses what is gone, broken or forbidden, and nothing else', async () => {
  let language: string | null = null;
  startBackend().on('/app/dapps', ({ headers }) => {
    language = headers.get('accept-language');
    return success({
      banners: [{ code: 'nowhere' }, tessamundBanner, 'nonsense'],
      categories: [
        { code: 'tools', name: 'Tools' },
        { code: 'empty', name: 'Empty' },
      ],
      items: [
        item('kept', 'https://dapp.example/a?b#c'),
        item('quests', `${TEST_ACTIVITY_ORIGIN}/quests?day=1`),
        item(' QUV ', 'https://dapp.example/', { categoryCode: 'empty' }),
        item('mine', `${PRODUCTION_ACTIVITY_ORIGIN}/my/`),
        item('password', 'https://me:pass@dapp.example/'),
        item('', 'https://dapp.example/'),
        item('nameless', 'https://dapp.example/', { name: ' ' }),
        item('homeless', ''),
        null,
      ],
    });
  });
  const feed = await fetchDiscoverFeed('zh_TW', 'https://own.example:8443//');
  expect(language).toBe('zh-Hans');
  expect(feed.items.map(({ launchUrl }) => launchUrl)).toEqual([
    'https://dapp.example/a?b#c',
    'https://own.example:8443/quests?day=1',
  ]);
  expect(feed.categories.map(({ code }) => code)).toEqual(['tools']);
  expect(feed.banners.map(({ code }) => code)).toEqual([tessamundBanner.code]);
});

test.each([
  ['http://localhost:5173/', 'https://own.example/app', 'https://own.example/app'],
  ['http://192.168.1.7:5173/tasks#top', 'https://own.example/app', 'https://own.example/tasks#top'],
  [`${PRODUCTION_ACTIVITY_ORIGIN}/tasks`, '', `${PRODUCTION_ACTIVITY_ORIGIN}/tasks`],
  ['https://other.example/tasks', 'https://own.example', 'https://other.example/tasks'],
])('%s opens, with the activity pages at "%s", as %s', (launchUrl, base, expected) => {
  expect(resolveRemoteDiscoverLaunchUrl(launchUrl, base)).toBe(expected);
});

test.each([
  [' zh_TW', 'zh-Hans'],
  ['th', 'en-US'],
  [undefined, 'en-US'],
])('the language %s reads the catalogue in %s', (language, locale) => {
  expect(normalizeDiscoverLocale(language)).toBe(locale);
});

test("the app's own entries frame the catalogue, without repetitions", () => {
  const items = [
    item('dapp', 'https://dapp.example/'),
    item('marudo', 'https://dapp.example/marudo'),
    item('tessamund', 'https://elsewhere.example/'),
    item('copy', tessamundBanner.targetUrl),
    item('pancakeswap', 'https://elsewhere.example/'),
    item('trade', `https://${PANCAKESWAP_DOMAIN}/trade`),
  ];
  expect(names({ items, banners: [tessamundBanner] })).toEqual([
    'Mining',
    'Tessamund',
    'dapp',
    ...OWN,
  ]);
  expect(names({ items: [item('tessamund', 'https://elsewhere.example/')] })).toEqual([
    'Mining',
    'tessamund',
    ...OWN,
  ]);
});

test('on the test network nothing leads to the mining service', () => {
  const items = [item('trade', `https://${MARUDO_PRODUCTION_HOST}/marudo/trade`)];
  expect(names({ items })).toEqual(['Mining', 'trade', ...OWN]);
  expect(names({ items, banners: [tessamundBanner] }, true)).toEqual(['Tessamund', ...OWN]);
  expect(discover({}).banners).toHaveLength(1);
  expect(discover({}, true).banners).toEqual([]);
});
