import { PRODUCT_DOMAIN } from '@/config/deployment';
import { buildJumperAutoConnectScript } from './buildJumperAutoConnectScript';
import { buildJumperThemeStorageSnippet, normalizeSwapTheme } from './jumperTheme';
import { literal, originBoundValue } from './pageScript';
import { APP_CHANNEL, ETHEREUM_PROVIDER, ZANT_APP_BRIDGE } from './walletProvider';

export interface InjectedProviderInput {
  /** The account that pages of `providerOrigin` may see; empty when the site is not connected. */
  providerAddress: string;
  providerOrigin: string | null;
  currentChainId: string | null;
  /** How wallets present themselves to a page that has several (EIP-6963). */
  walletUuid: string;
  walletIcon: string;

  /** The only site whose pages get the native methods and what stands below; null for none. */
  zantAppBridgeOrigin: string | null;
  activityToken: string;
  currentAddress: string;
  chainAddresses: readonly unknown[];
  colorMode: string;
  themePalette: Readonly<Record<string, string>>;
  language: string;

  /** The outside site that opens connected. */
  autoConnectOrigin?: string;
  developmentLoggingEnabled: boolean;
}

const PROVIDER_NAME = 'Zanthorel';
const PROVIDER_DOMAIN = PRODUCT_DOMAIN.split('.').reverse().join('.');

const SILENCE_CONSOLE = `
  for (const name of ['debug', 'error', 'info', 'log', 'warn']) {
    try { console[name] = () => {}; } catch (error) {}
  }`;

/**
 * The script that runs in each new document. It can come after the page's own scripts, and in
 * documents of any site. So it begins with "use strict", which hides its source from functions that
 * the page has replaced, and reads what belongs to one origin before it calls anything.
 */
export function buildInjectedProviderScript(input: InjectedProviderInput): string {
  const { autoConnectOrigin, zantAppBridgeOrigin } = input;
  const theme = normalizeSwapTheme(input.colorMode);
  const info = {
    uuid: input.walletUuid,
    name: PROVIDER_NAME,
    icon: input.walletIcon,
    rdns: PROVIDER_DOMAIN,
  };
  const bridge = {
    activityToken: input.activityToken,
    currentAddress: input.currentAddress,
    chainAddresses: input.chainAddresses,
    theme,
    themePalette: input.themePalette,
    language: input.language,
  };
  return `"use strict";
(function () {
  const wallet = {
    address: ${originBoundValue(input.providerAddress, input.providerOrigin)},
    chainId: ${literal(input.currentChainId)},
    info: ${literal(info)},
  };
  const bridge = ${zantAppBridgeOrigin ? originBoundValue(bridge, zantAppBridgeOrigin) : '""'};
  ${input.developmentLoggingEnabled ? '' : SILENCE_CONSOLE}
  ${APP_CHANNEL}
  ${ETHEREUM_PROVIDER}
  ${ZANT_APP_BRIDGE}
  ${autoConnectOrigin ? connectJumper(autoConnectOrigin, theme) : ''}
})();`;
}

function connectJumper(origin: string, theme: string): string {
  return `if (location.origin === ${literal(origin)}) {
    ${buildJumperThemeStorageSnippet(literal(theme))}
    ${buildJumperAutoConnectScript()}
  }`;
}
