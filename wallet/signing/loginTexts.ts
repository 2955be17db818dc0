import { isMakersHost } from '@/config/makersHosts';
import { parseUrl } from '@/config/parseUrl';

/** Ends the first line of a sign-in message (EIP-4361). */
export const LOGIN_HEADER = ' wants you to sign in with your Ethereum account:';
/** The line by which the maker's pages say what a sign-in is for. */
export const LOGIN_STATEMENT = 'Sign in to Zanthorel';

/** What a sign-in message names as its site, without a scheme; null for another text. */
function readLoginSite(firstLine: string): string | null {
  const line = firstLine.trim().toLowerCase();
  const header = LOGIN_HEADER.toLowerCase();
  if (!line.endsWith(header)) return null;
  return line.slice(0, -header.length).replace(/^[a-z][a-z\d+.-]*:\/\//, '');
}

/** The host that a sign-in message names, however it is written; null for another text. */
export function readLoginHost(firstLine: string): string | null {
  const site = readLoginSite(firstLine);
  return site === null ? null : (parseUrl(`https://${site}`)?.host ?? '');
}

/**
 * Whether a service of the maker's could take a sign-in message for its own. Of "a.example/.b.example" one
 * reads the beginning, another the end, so each part counts, and so does the host with its escapes resolved.
 * Signs that nobody sees are no part of a name; not every platform leaves them out of the host.
 */
export function mayNameMakersHost(firstLine: string): boolean {
  const parts = [readLoginSite(firstLine), readLoginHost(firstLine)]
    .join(' ')
    .normalize('NFKC')
    .toLowerCase()
    .replace(/\p{Default_Ignorable_Code_Point}/gu, '')
    .split(/[^\p{L}\p{N}.-]+/u);
  return parts.some((part) => isMakersHost(part.replace(/\.+$/, '')));
}
