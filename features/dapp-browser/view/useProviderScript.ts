/*
 * Gathers what the injected wallet script needs and returns the script as a string. Page data
 * comes from the caller, color mode and language from the app store, the palette from the theme,
 * and the icon and UUID from constants. It is built anew on each render, so a change of account,
 * network, theme or language goes into the next string.
 */
import { areDevelopmentLogsEnabled } from '@/api/log/developmentLog';
import { WALLET_UUID } from '@/config/networkConfigs';
import { getSystemLanguage } from '@/config/preferences';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { useAppStore } from '@/wallet/store/appStore';
import { buildInjectedProviderScript } from '../scripts/buildInjectedProviderScript';
import { buildNativeThemePalette } from './nativeThemePalette';
import type { WalletOfPage } from './useWalletOfPage';
import { WALLET_ICON } from './walletIcon';

interface ProviderScriptInput {
  wallet: WalletOfPage;
  activityToken: string;
  bridgeOrigin: string | null;
  siteOrigin: string | null;
  providerAddress: string;
  autoConnectOrigin?: string;
}

/** The script that gives each new document its wallet, for what is asked for at the moment. */
export function useProviderScript(input: ProviderScriptInput): string {
  // What stays in given (activityToken, providerAddress, autoConnectOrigin) goes to the builder
  // under its own name. The two origins are taken out because the builder names them differently:
  // bridgeOrigin becomes zantAppBridgeOrigin and siteOrigin becomes providerOrigin.
  const { wallet, bridgeOrigin, siteOrigin, ...given } = input;
  const colorMode = useAppStore((state) => state.colorMode);
  const language = useAppStore((state) => state.language) ?? getSystemLanguage();
  const themePalette = buildNativeThemePalette(useBrandTokens(), useTextTokens());
  return buildInjectedProviderScript({
    ...given,
    colorMode,
    themePalette,
    language,
    chainAddresses: wallet.chainAddresses,
    currentAddress: wallet.activeAddress,
    currentChainId: wallet.chainId,
    zantAppBridgeOrigin: bridgeOrigin,
    providerOrigin: siteOrigin,
    developmentLoggingEnabled: areDevelopmentLogsEnabled(),
    walletIcon: WALLET_ICON,
    walletUuid: WALLET_UUID,
  });
}
