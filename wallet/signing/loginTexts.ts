import { isTrustedActivityOrigin } from '@/config/activityPages';
import { parseUrl } from '@/config/parseUrl';

/** Ends the first line of a sign-in message (EIP-4361). */
export const LOGIN_HEADER = ' wants you to sign in with your Ethereum account:';
/** The line by which the maker's pages say what a sign-in is for. */
export const LOGIN_STATEMENT = 'Sign in to Zanthorel';

/** The host that a sign-in message names, however it is written; null for another text. */
export function readLoginHost(firstLine: string): string | null {
  const line = firstLine.trim().toLowerCase();
  const header = LOGIN_HEADER.toLowerCase();
  if (!line.endsWith(header)) return null;
  const site = line.slice(0, -header.length).replace(/^[a-z][a-z\d+.-]*:\/\//, '');
  return parseUrl(`https://${site}`)?.host ?? '';
}

export function isMakersHost(host: string): boolean {
  return isTrustedActivityOrigin(`https://${host}`);
}
