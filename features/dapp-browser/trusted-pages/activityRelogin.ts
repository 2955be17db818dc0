import { literal, pageScript } from '../scripts/pageScript';

/** The page's signal to sign its user in again; it removes the mark itself. */
export const ACTIVITY_ACCOUNT_SWITCH_RELOGIN_KEY = 'Zanthorel_activity_relogin';
/** The account that the page was last open with, kept in the page's storage: one for each site. */
const LAST_ACCOUNT_KEY = 'Zanthorel_activity_account';

const MARK = `localStorage.setItem(${literal(ACTIVITY_ACCOUNT_SWITCH_RELOGIN_KEY)}, '1');`;

function storageScript(body: string, origin: string): string {
  return pageScript(`try { ${body} } catch (error) {}`, { origin });
}

/** For the first document of a view: a page that was last open with another account gets the mark. */
export function markReloginFor(bridgeOrigin: string, address: string): string {
  if (!address) return '';
  return storageScript(
    `const last = localStorage.getItem(${literal(LAST_ACCOUNT_KEY)});
    localStorage.setItem(${literal(LAST_ACCOUNT_KEY)}, ${literal(address)});
    if (last !== null && last !== ${literal(address)}) ${MARK}`,
    bridgeOrigin,
  );
}

/** For a page whose user has just chosen another account. */
export function buildReloginScript(bridgeOrigin: string, address: string): string {
  return storageScript(
    `${MARK} localStorage.setItem(${literal(LAST_ACCOUNT_KEY)}, ${literal(address)});`,
    bridgeOrigin,
  );
}
