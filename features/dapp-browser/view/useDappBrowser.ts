/*
 * Joins the parts of a browser view into one object: what to load, what the toolbar shows and how
 * to answer the web view's events. The address in view yields the site's origin, and from that
 * follow whether the page is trusted, whether it is connected and which account its scripts carry.
 * Load events move the status and feed useDocumentLoad, whose success ends the script of the first
 * load. The parts share webviewRef, through which they run scripts in the page, go back, stop or
 * reload. Later changes in the app reach the open page through useLivePage.
 */
import { useIsFocused } from 'expo-router';
import { useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { devWarn } from '@/api/log/developmentLog';
import { isBrowserDestinationAllowed } from '@/config/deploymentSwitches';
import { getFloatingTabBarOverlayHeight } from '@/frame/tabs/floatingTabBarInset';
import type { PageRequest, PageState, WebViewHandle } from '@/platform/web-view/types';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { useKeyboardHeight } from '@/ui/toolkit/keyboard';
import { useDappBrowserActivityToken } from '@/wallet/signing/useDappBrowserActivityToken';
import { useAppStore } from '@/wallet/store/appStore';
import { useBootstrapFontScale } from '@/wallet/store/bootstrap';
import { resolveDappOrigin } from '../rules/dappOrigin';
import { canAutoConnectJumperSwap } from '../scripts/canAutoConnectJumperSwap';
import { buildBottomTabInsetScript, resolveDappBrowserBottomLayout } from './bottomLayout';
import type { DappBrowserViewProps } from './dappBrowserViewProps';
import { buildImFontScript, isImActivityUrl } from './imPages';
import { useBrowserAlert } from './useBrowserAlert';
import { useDappHardwareBack } from './useDappHardwareBack';
import { useDappSiteConnection } from './useDappSiteConnection';
import { useDocumentLoad } from './useDocumentLoad';
import { useFirstLoad } from './useFirstLoad';
import { useLivePage } from './useLivePage';
import { isOpenable, usePageAddress } from './usePageAddress';
import { usePageServices } from './usePageServices';
import { useProviderScript } from './useProviderScript';
import { useWalletOfPage } from './useWalletOfPage';

type PageStatus = 'loading' | 'shown' | 'failed' | 'refused';

export function useDappBrowser(props: DappBrowserViewProps) {
  const { uri, recordHistory = true, scene, focusSignal, tabEmbedded = false } = props;
  const isFocused = useIsFocused();
  const webviewRef = useRef<WebViewHandle | null>(null);
  const [status, setStatus] = useState<PageStatus>(isOpenable(uri) ? 'loading' : 'refused');
  const [history, setHistory] = useState({ canGoBack: false });

  const wallet = useWalletOfPage();
  const { activeAddress, evmAddress } = wallet;
  const activityToken = useDappBrowserActivityToken(activeAddress);
  const address = usePageAddress(uri, recordHistory);
  const siteOrigin = resolveDappOrigin(address.visibleUrl);
  const bridgeOrigin = (props.enableZantAppBridge && props.zantAppBridgeOrigin) || null;
  // Both origins can be null, and null equals null, so without the first test a page with no site
  // origin would count as trusted whenever the bridge is off.
  const isTrusted = bridgeOrigin !== null && siteOrigin === bridgeOrigin;
  const isImPage = isTrusted && isImActivityUrl(address.visibleUrl);

  const alert = useBrowserAlert();
  const autoConnect = canAutoConnectJumperSwap({
    requestedOrigin: resolveDappOrigin(uri),
    pageOrigin: siteOrigin,
    address: evmAddress,
    evm: evmAddress !== '',
  });
  const connection = useDappSiteConnection({
    origin: siteOrigin,
    currentAddress: evmAddress,
    network: wallet.selectedNetwork,
    trusted: isTrusted,
    autoConnect,
    alert,
  });
  // On a site that isn't trusted this also turns to "" when the wallet moves to an account or
  // network that the stored connection doesn't fit; useLivePage then tells the open page.
  const providerAddress = connection.providerConnected ? evmAddress : '';
  const onPageEvent = useDappHardwareBack({
    isFocused,
    canGoBack: history.canGoBack,
    isImWebview: isImPage,
    webviewRef,
  });
  const services = usePageServices({
    webviewRef,
    address,
    wallet,
    activityToken,
    siteOrigin,
    isTrusted,
    isFocused,
    alert,
    connection,
    onPageEvent,
  });

  const insets = useSafeAreaInsets();
  const { h5BottomInset, viewportBottomPadding } = resolveDappBrowserBottomLayout({
    floatingDockInset: getFloatingTabBarOverlayHeight(insets.bottom),
    hasScene: scene !== undefined,
    isTabEmbeddedWebview: tabEmbedded,
    keyboardVisible: useKeyboardHeight() > 0,
    systemBottomInset: getSystemBottomInset(insets.bottom),
  });
  const fontScale = useBootstrapFontScale();
  const fontWeight = useAppStore((state) => state.fontWeightPreference);
  const bottomInsetScript = buildBottomTabInsetScript(h5BottomInset);
  // These scripts are set to run before the content and run again from livePage.tellAll at load
  // end, so each has to bear running twice in one document.
  const pageScripts = [
    services.links.injectedScript,
    isImPage ? buildImFontScript(fontScale, fontWeight) : '',
    bottomInsetScript,
  ].join('\n');
  const providerScript = useProviderScript({
    wallet,
    activityToken,
    bridgeOrigin,
    siteOrigin,
    providerAddress,
    autoConnectOrigin: (autoConnect && siteOrigin) || undefined,
  });
  const firstLoad = useFirstLoad(bridgeOrigin, wallet);
  // Once there, a page stays: it is told of what changes.
  const [hasPage, setHasPage] = useState(false);
  // Setting state while rendering makes React render again at once; the hasPage test keeps that
  // from going on without end.
  if (!hasPage && connection.autoConnectionReady && firstLoad.isReady) setHasPage(true);
  const livePage = useLivePage({
    webviewRef,
    siteOrigin,
    providerAddress,
    chainId: wallet.chainId,
    zantAppAddress: isTrusted ? activeAddress : undefined,
    chainAddresses: wallet.chainAddresses,
    bridgeOrigin,
    pageScripts,
    bottomInsetScript,
    scene,
    focusSignal,
  });
  // Called for a load that succeeded, so after a failed first load the script of firstLoad is
  // still there for the next try.
  const documentLoad = useDocumentLoad((url) => {
    firstLoad.end();
    props.onDocumentLoad?.(url);
  });

  // A late onLoadEnd leaves 'refused' as it is, because it turns only 'loading' into 'shown'; a
  // new address or a reload sets 'loading' again.
  const refuse = () => {
    webviewRef.current?.stopLoading();
    setStatus('refused');
  };
  const submitAddress = () => {
    const url = address.submit();
    if (!url) return;
    // The web view loads neither the page that it shows nor the source that it has.
    if (webviewRef.current && url === address.shownUrl) return webviewRef.current.reload();
    setStatus('loading');
    // Here address still holds the values from before submit, as its state changes with the next
    // render. If the source is A, a link led to B and the user types A, the source stays A and
    // nothing would load, so the page itself is sent there.
    if (url === address.sourceUrl) {
      webviewRef.current?.injectJavaScript(`window.location.href = ${JSON.stringify(url)}; true;`);
    }
  };
  return {
    status,
    isFocused,
    /** The first page finds its wallet there, so it waits for that. */
    hasPage,
    isTrusted,
    /** Camera and microphone need no question on the maker's own page. */
    grantsMedia: bridgeOrigin !== null && resolveDappOrigin(address.sourceUrl) === bridgeOrigin,
    isImPage,
    address,
    wallet,
    activityToken,
    siteOrigin,
    providerAddress,
    connection,
    alert,
    services,
    webviewRef,
    viewportBottomPadding,
    toolbar: {
      canGoBack: history.canGoBack,
      compactTitle: props.toolbarTitleForUrl?.(address.visibleUrl),
      inputUrl: address.inputUrl,
      onChangeInputUrl: address.setInputUrl,
      onSubmit: submitAddress,
      onClose: goBackOrHome,
      onGoBack: () => (history.canGoBack ? webviewRef.current?.goBack() : goBackOrHome()),
    },
    page: {
      ref: (handle: WebViewHandle | null) => {
        webviewRef.current = handle && withCover(handle, () => setStatus('loading'));
      },
      source: { uri: address.sourceUrl },
      scriptBeforeContent: [providerScript, pageScripts, firstLoad.script].join('\n'),
      onMessage: services.onMessage,
      onNavigate: ({ url, canGoBack }: PageState) => {
        setHistory({ canGoBack });
        address.commit(url);
      },
      onDocument: services.onDocumentGone,
      onLoadStart: (url: string) => {
        // The load before is closed first, so its report isn't lost even when this destination is
        // refused.
        documentLoad.start();
        if (!isBrowserDestinationAllowed(url)) refuse();
        else setStatus((last) => (last === 'failed' ? 'loading' : last));
      },
      onLoadEnd: (url: string) => {
        setStatus((last) => (last === 'loading' ? 'shown' : last));
        documentLoad.end(url);
        livePage.tellAll();
      },
      onLoadError: (url: string) => {
        devWarn('WebView error: ', url);
        setStatus('failed');
        services.onDocumentGone();
        documentLoad.fail(url, 'load_failed');
      },
      // The server has answered, so what it sent stays on view: the status is left alone and only
      // the load's report says that it failed.
      onHttpError: (url: string) => {
        devWarn('WebView HTTP error: ', url);
        documentLoad.fail(url, 'http_error');
      },
      // The destination is checked first, so links hears nothing of a request that is ruled out.
      mayLoad: (request: PageRequest) =>
        isBrowserDestinationAllowed(request.url) &&
        services.links.onShouldStartLoadWithRequest(request),
      onOpenWindow: services.links.enabled
        ? (url: string) => {
            if (isBrowserDestinationAllowed(url)) services.links.onOpenWindow(url);
          }
        : undefined,
    },
  };
}

/** A reload that the app starts covers the page again. */
function withCover(handle: WebViewHandle, cover: () => void): WebViewHandle {
  // The spread copies own properties only, so a handle has to carry its methods itself and not on
  // a prototype. What goes through webviewRef uses this copy, so its reloads are covered too.
  return {
    ...handle,
    reload: () => {
      cover();
      handle.reload();
    },
  };
}

export type DappBrowser = ReturnType<typeof useDappBrowser>;
