/*
 * Puts together the script through which the stock page calls the app, from the origin, the
 * capabilities and the names and limits that both sides share.
 */
import {
  STOCK_TRADE_PASSWORD_RESET_ID,
  STOCK_TRADE_PASSWORD_RESET_METHOD,
  STOCK_TRADE_PASSWORD_RESET_TIMEOUT_MS,
} from '../authorization/authorizationIds';
import { DEPOSIT_BRIDGE_SOURCE } from '../deposit/depositHint';
import type { StockCapabilities } from '../session/types';
import { STOCK_WITHDRAW_METHOD, STOCK_WITHDRAW_OPEN_MS } from '../withdrawal/withdrawalHint';
import {
  STOCK_AUTHENTICATOR_DOWNLOADS,
  STOCK_AUTHENTICATOR_INSTALL_PATH,
} from './authenticatorDownloads';
import { WITHDRAWAL_TUNNEL } from './readPageRequest';
import { BRIDGE_SCRIPT } from './scripts/bridgeScript';
import { callScript } from './scripts/callScript';

/** What the stock page of this origin calls the app through. */
export function buildPelvastraBridgeScript(
  origin: string,
  capabilities: StockCapabilities,
): string {
  // Names, limits and the download list come from the modules that define them, some of which also
  // check the page's requests. A copy written into the script could drift, and the app would then
  // refuse what the page sends. The id pattern travels as its source text, so a flag added to it
  // would not reach the page.
  return callScript(BRIDGE_SCRIPT, {
    origin,
    can: capabilities,
    versions: stockBridgeVersions(capabilities),
    names: {
      ...DEPOSIT_BRIDGE_SOURCE,
      reset: STOCK_TRADE_PASSWORD_RESET_METHOD,
      resetId: STOCK_TRADE_PASSWORD_RESET_ID.source,
      withdraw: STOCK_WITHDRAW_METHOD,
      tunnel: WITHDRAWAL_TUNNEL,
    },
    limits: {
      sheet: STOCK_WITHDRAW_OPEN_MS,
      reset: STOCK_TRADE_PASSWORD_RESET_TIMEOUT_MS,
      answer: 120_000,
    },
    install: {
      path: STOCK_AUTHENTICATOR_INSTALL_PATH,
      downloads: STOCK_AUTHENTICATOR_DOWNLOADS,
    },
  });
}

/** What the page learns of the bridge. */
export function stockBridgeVersions(can: StockCapabilities): Record<string, 1> {
  // Spreading false adds nothing, so a capability that is off has no key at all: with deposits
  // alone the result is { depositVersion: 1 }.
  return {
    ...(can.authorization && { authorizationVersion: 1 }),
    ...(can.deposit && { depositVersion: 1 }),
    ...(can.sessionRenewal && { sessionRenewalVersion: 1 }),
  };
}
