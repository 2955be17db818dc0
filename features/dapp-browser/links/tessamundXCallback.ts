import { parseUrl } from '@/config/parseUrl';

/** The variants of the app, each with the scheme of its own links. */
const SCHEMES = {
  zant: 'zant-wallet',
  'zant-dev': 'zant-wallet-dev',
  'zant-preview': 'zant-wallet-preview',
} as const;

export type TessamundNativeApp = keyof typeof SCHEMES;

/** What X and the sibling service's server send back to the app. */
export interface TessamundXCallback {
  nativeApp: TessamundNativeApp;
  state: string;
  ticket: string;
}

const NATIVE_APPS = Object.keys(SCHEMES) as TessamundNativeApp[];
const TICKET = /^[\w-]{1,8192}$/;
const MAX_STATE_LENGTH = 200;

export function getTessamundNativeApp(scheme: string): TessamundNativeApp | undefined {
  return NATIVE_APPS.find((nativeApp) => SCHEMES[nativeApp] === scheme);
}

/** Reads the link's address, whatever its query holds; null for any other link. */
export function readCallbackLink(address: string) {
  const separator = address.indexOf(':');
  const nativeApp = getTessamundNativeApp(address.slice(0, separator));
  const url = parseUrl(`https${address.slice(separator)}`);
  if (!nativeApp || url?.host !== 'tessamund' || url.pathname !== '/x-callback') return null;
  return url.username || url.password || url.hash ? null : { nativeApp, query: url.searchParams };
}

export function parseTessamundXCallbackURL(address: string): TessamundXCallback | null {
  const link = readCallbackLink(address);
  if (!link) return null;
  const { nativeApp, query } = link;
  const state = query.get('state') ?? '';
  const ticket = query.get('ticket') ?? '';
  const isComplete = state !== '' && state.length <= MAX_STATE_LENGTH && TICKET.test(ticket);
  // Both are there, so a third key or a second value is one too many.
  return isComplete && [...query].length === 2 ? { nativeApp, state, ticket } : null;
}
