import { isMarudoStandaloneOrigin } from '@/config/activityPages';
import { isMarudoStandaloneHost } from '@/config/makersHosts';
import { parseUrl } from '@/config/parseUrl';
import { clock } from '@/platform/clock/clock';
import { isActivityHost, trimmedPath } from './activityPage';

/** Tells the campaign page when it was opened from the discover tab, in milliseconds. */
const ENTRY_MARK = '__quv_entry';
const CAMPAIGN_CODES = ['marudo', 'marudo-mining', 'marudo-points'];
const CAMPAIGN_PATHS = ['/', '/marudo'];

interface DiscoverEntry {
  code?: string;
  /** The page of a recommendation. */
  launchUrl?: string;
  /** The page of a banner. */
  targetUrl?: string;
}

export function isMarudoDiscoverEntry({ code, launchUrl, targetUrl }: DiscoverEntry): boolean {
  if (CAMPAIGN_CODES.includes(code?.trim().toLowerCase() ?? '')) return true;
  const url = parseUrl(launchUrl || targetUrl || '');
  if (!url || isTradeView(url)) return false;
  const path = trimmedPath(url);
  return isMarudoStandaloneHost(url.hostname)
    ? CAMPAIGN_PATHS.includes(path)
    : isActivityHost(url.hostname) && path === '/marudo';
}

/** Marks the campaign page; any other address stays as it is. */
export function buildMarudoDiscoverEntryUrl(address: string, time = clock.now()): string {
  const url = parseUrl(address);
  const isEntry =
    url !== null &&
    isCampaignSite(url) &&
    CAMPAIGN_PATHS.includes(trimmedPath(url)) &&
    !isTradeView(url);
  if (!isEntry || !Number.isSafeInteger(time) || time < 0) return address;
  url.searchParams.set(ENTRY_MARK, String(time));
  return url.href;
}

/** The address without the mark, for lists and comparisons. */
export function canonicalMarudoDiscoverUrl(address: string): string {
  const url = parseUrl(address);
  if (!url || !isCampaignSite(url) || !url.searchParams.has(ENTRY_MARK)) return address;
  url.searchParams.delete(ENTRY_MARK);
  return url.href;
}

function isCampaignSite(url: URL): boolean {
  return isMarudoStandaloneOrigin(url.origin) && !url.username && !url.password;
}

function isTradeView(url: URL): boolean {
  return url.searchParams.get('view') === 'trade';
}
