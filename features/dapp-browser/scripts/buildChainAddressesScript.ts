/*
 * Builds a script that hands the addresses to the page's own `emitChainAddresses` if there is one.
 * Otherwise it stores them on `window.zantApp` before firing the event, so listeners can already
 * read them there.
 */
import { literal, pageScript } from './pageScript';

/** Tells a trusted page which addresses the wallet has on its chains. */
export function buildChainAddressesScript(addresses: readonly unknown[], origin?: string): string {
  return pageScript(
    `const chainAddresses = ${literal(addresses)};
    const app = window.zantApp || (window.zantApp = {});
    if (typeof app.emitChainAddresses === 'function') return app.emitChainAddresses(chainAddresses);
    app.chainAddresses = chainAddresses;
    const detail = { chainAddresses };
    window.dispatchEvent(new CustomEvent('zantApp:chainAddresses', { detail }));`,
    { origin, label: 'sendChainAddressesToWebView inject error' },
  );
}
