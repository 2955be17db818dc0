import { literal, pageScript } from '../scripts/pageScript';

export const ACTIVITY_WALLET_SWITCH_START_EVENT = 'zantApp:wallet-switch-start';
export const ACTIVITY_WALLET_SWITCH_CANCEL_EVENT = 'zantApp:wallet-switch-cancel';

/** Where the page keeps its signed-in user. */
const USER_KEY = 'Zanthorel_active_user-storage';
const USER_FIELDS = ['token', 'user', 'walletAddress', 'invitationCode', 'wallet_sign_time'];

export function buildPageEventScript(name: string, origin: string): string {
  return pageScript(`window.dispatchEvent(new Event(${literal(name)}));`, { origin });
}

/** Signs the page's user out and leaves the rest of what the page has stored. */
export function buildSessionWipeScript(origin: string): string {
  return pageScript(
    `try {
      const text = localStorage.getItem(${literal(USER_KEY)});
      const stored = text ? JSON.parse(text) : null;
      if (stored && stored.state && typeof stored.state === 'object') {
        for (const field of ${literal(USER_FIELDS)}) delete stored.state[field];
        localStorage.setItem(${literal(USER_KEY)}, JSON.stringify(stored));
      }
      sessionStorage.clear();
    } catch (error) {}`,
    { origin },
  );
}
