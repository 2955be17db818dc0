/**
 * Decides by path and method which requests need a session id that came from the server's grant,
 * not merely from the token's text.
 */
const ROOT = '/wallet-app/v1';

const EMAIL = /^\/wallet-email\/(state|code|verify)$/;
const STOCKS =
  /^\/pelvastra(\/test)?\/(launch|page-revision|prepare-account|email\/code|email\/verify)$/;
const STOCKS_AUTHORISATION =
  /^\/pelvastra\/(native-auth|trade-password-reset)\/(challenge|complete)$/;
const GUARDED_FAMILIES = /\/im\/(wallet|red-packets|security)(\/|$)|\/device-trust(\/|$)/;

/** Whether the server must itself have named the session that the request proves. */
export function requiresVerifiedSession(path: string, method: string): boolean {
  // These count for every method; the families below only for POST.
  if (path === `${ROOT}/ucard/reservation-device` || GUARDED_FAMILIES.test(path)) return true;
  if (method !== 'POST' || !path.startsWith(ROOT)) return false;
  // "/wallet-app/v1/wallet-email/code" becomes "/wallet-email/code", which EMAIL matches.
  const rest = path.slice(ROOT.length);
  return [EMAIL, STOCKS, STOCKS_AUTHORISATION].some((family) => family.test(rest));
}
