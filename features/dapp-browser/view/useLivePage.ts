import { type RefObject, useEffect, useEffectEvent } from 'react';
import { devError } from '@/api/log/developmentLog';
import type { WebViewHandle } from '@/platform/web-view/types';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { useAppStore } from '@/wallet/store/appStore';
import { buildChainAddressesScript } from '../scripts/buildChainAddressesScript';
import { buildChainChangedScript } from '../scripts/buildChainChangedScript';
import { buildEnsureProviderConnectedScript } from '../scripts/buildEnsureProviderConnectedScript';
import { buildFocusEventScript } from '../scripts/buildFocusEventScript';
import { buildThemeEventScript } from '../scripts/buildThemeEventScript';
import { buildNativeThemePalette } from './nativeThemePalette';
import type { ChainAddress } from './useWalletOfPage';

interface LivePageInput {
  webviewRef: RefObject<WebViewHandle | null>;
  siteOrigin: string | null;
  /** What the page may see of the wallet: "" for a site that isn't connected. */
  providerAddress: string;
  chainId: string;
  /** For a trusted page only. */
  zantAppAddress?: string;
  chainAddresses: readonly ChainAddress[];
  bridgeOrigin: string | null;
  pageScripts: string;
  bottomInsetScript: string;
  scene?: string;
  focusSignal?: number;
}

/** Keeps the open page informed of what changes in the app. */
export function useLivePage(input: LivePageInput) {
  const { webviewRef, providerAddress, chainId, zantAppAddress, scene, focusSignal } = input;
  const { bottomInsetScript } = input;
  const theme = useAppStore((state) => state.colorMode);
  const palette = buildNativeThemePalette(useBrandTokens(), useTextTokens());
  const origin = input.siteOrigin ?? '';

  const run = (script: string) => webviewRef.current?.injectJavaScript(script);
  const sendTheme = () => run(buildThemeEventScript({ theme, palette }));
  const sendConnection = () =>
    run(
      buildEnsureProviderConnectedScript({
        address: providerAddress,
        chainId,
        zantAppAddress,
        origin,
      }),
    );

  const onThemeChange = useEffectEvent(sendTheme);
  const paletteText = JSON.stringify(palette);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change is told
  useEffect(() => onThemeChange(), [theme, paletteText]);

  // Before the connection, which would bring the new chain unannounced.
  const onChainChange = useEffectEvent(() => {
    if (!chainId) return;
    run(
      buildChainChangedScript({ currentEvmAddress: providerAddress, newChainId: chainId, origin }),
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change is told
  useEffect(() => onChainChange(), [chainId]);

  const onConnectionChange = useEffectEvent(sendConnection);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change is told
  useEffect(() => onConnectionChange(), [providerAddress, chainId, zantAppAddress, origin]);

  // The tab bar that a page keeps clear of is gone while the keyboard is up.
  useEffect(
    () => webviewRef.current?.injectJavaScript(bottomInsetScript),
    [webviewRef, bottomInsetScript],
  );

  const onFocus = useEffectEvent(() => {
    run(buildFocusEventScript({ address: zantAppAddress ?? providerAddress, scene, origin }));
  });
  useEffect(() => {
    if (focusSignal) onFocus();
  }, [focusSignal]);

  return {
    /** A document that has just come knows nothing yet. */
    tellAll: () => {
      if (input.bridgeOrigin) {
        run(buildChainAddressesScript(input.chainAddresses, input.bridgeOrigin));
      }
      run(input.pageScripts);
      try {
        sendTheme();
      } catch (error) {
        devError('sendThemeEventToWebView onLoadEnd error', error);
      }
      sendConnection();
    },
  };
}
