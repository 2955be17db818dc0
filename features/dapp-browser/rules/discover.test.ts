/*
 * Checks the rules behind the discover tab and the address bar: the lists of dapps, retired
 * entries, records with their icons, the campaign mark and the reading of typed addresses. The
 * cases use made-up example sites beside the configured hosts, so that a rule for the maker's
 * pages is also shown to leave foreign pages alone.
 */
import {
  FAVICON_ORIGIN,
  MARUDO_PRODUCTION_HOST,
  PRODUCTION_ACTIVITY_ORIGIN,
} from '@/config/deployment';
import { normalizeBrowserUrl } from '../normalizeBrowserUrl';
import { isRetiredQuvDapp, resolveFavoriteDappAdd, resolveRecentDappAdd } from './dappCollections';
import { isDappOriginConnectable, resolveDappOrigin } from './dappOrigin';
import { buildDappRecord } from './dappRecord';
import {
  buildMarudoDiscoverEntryUrl,
  canonicalMarudoDiscoverUrl,
  isMarudoDiscoverEntry,
} from './marudoDiscoverEntry';

const dapp = (url: string, name = 'Dapp') => ({ name, url, icon: '', description: '' });
const dapps = (count: number) =>
  Array.from({ length: count }, (_, index) => dapp(`https://${index}.example/`));
const marudo = (path: string) => `https://${MARUDO_PRODUCTION_HOST}${path}`;

test('a dapp moves to the front of its list, and only recents are limited', () => {
  const added = dapp('https://2.example/');
  expect(resolveRecentDappAdd(dapps(10), added).map(({ url }) => url[8])).toEqual([
    ...'2013456789',
  ]);
  const isNew = dapp('https://new.example/');
  // The eleventh entry pushes out the last one, 9.example.
  expect(resolveRecentDappAdd(dapps(10), isNew)).toEqual([isNew, ...dapps(9)]);
  expect(resolveFavoriteDappAdd(dapps(30), isNew)).toHaveLength(31);
  // Both go: the stored name matches after trimming and lower-casing, and the added one is retired
  // itself, so it never enters.
  expect(resolveRecentDappAdd([dapp('https://a.example/', ' QUV ')], dapp('', 'quv'))).toEqual([]);
});

// An activity base that can't be parsed makes the answer false even on the production site. A
// valid base counts by its origin alone, so its path /app doesn't matter. Development servers are
// recognised by port 5173.
test.each([
  [`${PRODUCTION_ACTIVITY_ORIGIN}/quv-v2/tasks`, '', true],
  [`${PRODUCTION_ACTIVITY_ORIGIN}/my/`, '', true],
  [`${PRODUCTION_ACTIVITY_ORIGIN}/market`, '', false],
  [`${PRODUCTION_ACTIVITY_ORIGIN}/quv-v2`, 'no address', false],
  ['https://other.example/my', '', false],
  ['https://other.example/my', 'https://other.example/app', true],
  ['http://192.168.1.7:5173/', '', true],
  ['http://192.168.1.7:5174/', '', false],
])('retired: %s with the activity base "%s" is %s', (url, base, isRetired) => {
  expect(isRetiredQuvDapp(dapp(url), base)).toBe(isRetired);
});

// On a foreign site __quv_entry is an ordinary parameter and stays; it is removed only from the
// campaign's own addresses.
test('the icon service learns the site of a page, not its address', () => {
  const record = buildDappRecord('https://dapp.example/pay?to=me&__quv_entry=1');
  expect(record?.url).toBe('https://dapp.example/pay?to=me&__quv_entry=1');
  expect(record?.icon).toBe(
    `${FAVICON_ORIGIN}/s2/favicons?sz=128&domain_url=https%3A%2F%2Fdapp.example`,
  );
  expect(buildDappRecord(marudo('/market?__quv_entry=5'))?.url).toBe(marudo('/market'));
  expect(buildDappRecord('nonsense')).toBeNull();
});

test('only the campaign page is marked as opened from discover, and only once', () => {
  // Marking again replaces the time, 5 by 6, instead of adding a second parameter.
  const marked = buildMarudoDiscoverEntryUrl(marudo('/marudo/'), 5);
  expect(buildMarudoDiscoverEntryUrl(marked, 6)).toBe(marudo('/marudo/?__quv_entry=6'));
  expect(canonicalMarudoDiscoverUrl(marked)).toBe(marudo('/marudo/'));
  // One case for each condition: the trade view, another path, an address with a user name, and a
  // foreign host with a campaign path.
  const unmarked = [
    marudo('/?view=trade'),
    marudo('/market'),
    marudo('/').replace('//', '//user@'),
    'https://dapp.example/marudo',
  ];
  for (const url of unmarked) expect(buildMarudoDiscoverEntryUrl(url, 5)).toBe(url);
  // A time must be a whole number that isn't negative; otherwise the address comes back unmarked.
  expect(buildMarudoDiscoverEntryUrl(marudo('/'), 1.5)).toBe(marudo('/'));
});

// A known code is enough, whatever the address. Without one the address decides, and on the
// activity host only /marudo counts, not the root.
test.each([
  [{ code: ' MARUDO-Mining ', launchUrl: 'https://dapp.example' }, true],
  [{ launchUrl: marudo('/?view=trade') }, false],
  [{ targetUrl: `${PRODUCTION_ACTIVITY_ORIGIN}/marudo/` }, true],
  [{ targetUrl: `${PRODUCTION_ACTIVITY_ORIGIN}/` }, false],
  [{}, false],
])('campaign entry: %j is %s', (entry, expected) => {
  expect(isMarudoDiscoverEntry(entry)).toBe(expected);
});

// Columns are the typed text, the address opened, its origin and whether the wallet may connect.
// Plain http opens but can't connect.
test.each([
  [' dapp.example ', 'https://dapp.example/', 'https://dapp.example', true],
  ['HTTP://Plain.example/A', 'http://plain.example/A', 'http://plain.example', false],
  ['', null, null, false],
  ['http://', null, null, false],
  // Never a script or a file: what has no web scheme becomes the name of a site.
  ['javascript:alert(1)', null, null, false],
])('typed "%s" opens %s', (text, url, origin, isConnectable) => {
  expect(normalizeBrowserUrl(text)).toBe(url);
  expect(resolveDappOrigin(url ?? 'about:blank')).toBe(origin);
  expect(isDappOriginConnectable(url ?? 'about:blank')).toBe(isConnectable);
});
