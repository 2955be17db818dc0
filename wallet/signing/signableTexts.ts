import { isTrustedActivityOrigin } from '@/config/activityPages';
import { isMakersHost } from '@/config/makersHosts';
import { parseUrl } from '@/config/parseUrl';
import { LOGIN_STATEMENT, mayNameMakersHost, readLoginHost } from './loginTexts';
import { OWNERSHIP_TITLES } from './ownershipTexts';

/**
 * Who may have which text signed. Whoever has the text of another signed can sign in there as the
 * user. Asked wherever a text can't be compared with one that the app has written itself.
 */

const OWNERSHIP_LINES = Object.values(OWNERSHIP_TITLES).map((line) => line.toLowerCase());
const STATEMENT = LOGIN_STATEMENT.toLowerCase();

export function mayPageHaveSigned(text: string, origin: string | null): boolean {
  const { isOwnership, isOwnText, isMakersLogin, hasStatement, loginHost } = inspectText(text);
  if (isOwnership) return false;
  const site = parseUrl(origin ?? '');
  if (site && isTrustedActivityOrigin(site.origin)) return true;
  // The host counts, too: a service may not look for the statement.
  if (isMakersLogin) return false;
  return hasStatement ? site?.host === loginHost : !isOwnText;
}

/** The form of the identity's own text isn't known, so only those that serve others are refused. */
export function mayMessagingHaveSigned(text: string): boolean {
  const { isOwnership, isOwnText, hasStatement, loginHost } = inspectText(text);
  if (isOwnership || hasStatement) return false;
  return isOwnText || loginHost === null || isMakersHost(loginHost);
}

/** Services don't all write these texts alike, so letter case and blanks around a line say nothing. */
function inspectText(text: string) {
  const lines = text
    .trim()
    .toLowerCase()
    .split(/[\r\n]/)
    .map((line) => line.trim());
  const [firstLine = ''] = lines;
  return {
    isOwnership: OWNERSHIP_LINES.includes(firstLine),
    isOwnText: firstLine.startsWith('zanthorel '),
    isMakersLogin: mayNameMakersHost(firstLine),
    hasStatement: lines.includes(STATEMENT),
    loginHost: readLoginHost(firstLine),
  };
}
