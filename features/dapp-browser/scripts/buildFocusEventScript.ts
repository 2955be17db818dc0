import { clock } from '@/platform/clock/clock';
import { literal, pageScript } from './pageScript';

interface FocusEvent {
  /** Left out for a site that isn't connected. */
  address?: string;
  /** Where in the app the page is shown. */
  scene?: string;
  origin?: string;
}

/** Tells a page that the user is back. */
export function buildFocusEventScript({ address = '', scene = '', origin }: FocusEvent): string {
  const detail = { scene, address, timestamp: clock.now(), reason: 'tab-focus' };
  return pageScript(
    `const detail = ${literal(detail)};
    const app = window.zantApp;
    if (app && typeof app.onAppFocus === 'function') app.onAppFocus(detail);
    window.dispatchEvent(new CustomEvent('zantApp:focus', { detail }));`,
    { origin, label: 'sendFocusEventToWebView error' },
  );
}
