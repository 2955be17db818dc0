/*
 * Connects a web page in the browser with the app services that answer it. Each service is a hook
 * called on every render, and several take what an earlier one returned, so the calls must stay in
 * this order. Page messages come in through onMessage, which gives handlePageMessage one handler
 * for Ethereum requests and one for the Zant app bridge. Both handlers share the same
 * confirmation, network switch and send functions, so a request meets the same state whichever way
 * it came. When the document goes away, onDocumentGone ends its confirmations and sends.
 */
import type { RefObject } from 'react';
import { appInfo } from '@/platform/app-info/appInfo';
import type { PageMessage, WebViewHandle } from '@/platform/web-view/types';
import { useT } from '@/ui/i18n/t';
import { useBrowserStore } from '@/wallet/signing/useBrowserStore';
import { useAppStore } from '@/wallet/store/appStore';
import { useDappBrowserConfirmation } from '../confirmation/useDappBrowserConfirmation';
import { getTessamundNativeApp } from '../links/tessamundXCallback';
import { useDappExternalLinks } from '../links/useDappExternalLinks';
import { useDappBrowserEthereumMessages } from '../requests/useDappBrowserEthereumMessages';
import { useDappBrowserPhishing } from '../requests/useDappBrowserPhishing';
import { useDappSendRecovery } from '../requests/useDappSendRecovery';
import { resolveDappOrigin } from '../rules/dappOrigin';
import { useDappBrowserWalletSessionSwitch } from '../trusted-pages/useDappBrowserWalletSessionSwitch';
import { useDappBrowserZantAppBridge } from '../trusted-pages/useDappBrowserZantAppBridge';
import { createPageResponder, handlePageMessage } from './pageMessages';
import type { BrowserAlertState } from './useBrowserAlert';
import type { SiteConnection } from './useDappSiteConnection';
import { useNetworkSwitch } from './useNetworkSwitch';
import { isOpenable, type PageAddress } from './usePageAddress';
import type { WalletOfPage } from './useWalletOfPage';
import { useWalletSessionRequest } from './useWalletSessionRequest';

interface PageServicesInput {
  webviewRef: RefObject<WebViewHandle | null>;
  address: PageAddress;
  wallet: WalletOfPage;
  /**
   * Empty while nobody is signed in; a page that opens the wallet session is then asked to connect
   * instead of manage.
   */
  activityToken: string;
  /**
   * Handed on as the trusted origin only while isTrusted is true; the hooks that take an origin
   * get null otherwise.
   */
  siteOrigin: string | null;
  /** The page that is shown may use the app's native methods. */
  isTrusted: boolean;
  isFocused: boolean;
  alert: BrowserAlertState;
  connection: SiteConnection;
  /**
   * Both arguments are unknown because they come from the page, so the receiver has to narrow them
   * before use.
   */
  onPageEvent: (type: unknown, payload: unknown) => void;
}

/** Everything that answers a page, wired to the page that asks. */
export function usePageServices(input: PageServicesInput) {
  const { webviewRef, address, wallet, activityToken, siteOrigin, isTrusted, connection } = input;
  const { setAlertState } = input.alert;
  // The defaults turn a missing account or network into null, the one empty value that the hooks
  // below are given.
  const { activeAddress, evmAddress, selectedAccount = null, selectedNetwork = null } = wallet;
  const t = useT();
  const aiTradingBetaEnabled = useAppStore((state) => state.aiTradingBetaEnabled);

  const networkSwitch = useNetworkSwitch({ activeAddress, activeNetwork: wallet.selectedNetwork });
  const { requestNetworkSwitch } = networkSwitch;
  const phishing = useDappBrowserPhishing();
  // Taken from the page that is shown, not from visibleUrl, which setVisibleUrl can move ahead of
  // the page.
  const shownOrigin = resolveDappOrigin(address.shownUrl);
  const { recovery, send, endSends } = useDappSendRecovery({
    account: selectedAccount,
    network: selectedNetwork,
    address: evmAddress,
    focused: input.isFocused,
    origin: shownOrigin,
    activityToken,
  });
  const confirmation = useDappBrowserConfirmation({
    aiTradingBetaEnabled,
    currentUrl: address.shownUrl,
    currentAddress: evmAddress,
    trustedOrigin: isTrusted && shownOrigin === siteOrigin,
    selectedAccount,
    selectedNetwork,
    activityToken,
  });
  const { requestConfirmation } = confirmation;
  const walletSwitch = useDappBrowserWalletSessionSwitch({
    activeAddress,
    activityToken,
    trustedOrigin: isTrusted ? siteOrigin : null,
    webviewRef,
  });
  // Reads the store when it is called, so this hook doesn't render again for it; the token cleared
  // is that of the address active in this render.
  const signOut = () => useBrowserStore.getState().clearActivityToken(activeAddress);
  const session = useWalletSessionRequest(walletSwitch, activityToken !== '', signOut);
  const links = useDappExternalLinks({
    visibleUrl: address.visibleUrl,
    nativeApp: getTessamundNativeApp(appInfo.linkScheme),
    webviewRef,
    setVisibleUrl: address.setVisibleUrl,
    checkUrl: phishing.checkUrl,
    setAlertState,
  });

  // Gets both addresses, as visibleUrl can differ from shownUrl while another page is on its way.
  // Phishing checks use the same checkUrl as the external links.
  const { handleEthereumMethod } = useDappBrowserEthereumMessages({
    currentUrl: address.visibleUrl,
    shownUrl: address.shownUrl,
    currentEvmAddress: evmAddress,
    selectedAccount,
    selectedNetwork,
    aiTradingBetaEnabled,
    checkUrlPhishing: phishing.checkUrl,
    connection,
    requestConfirmation,
    requestNetworkSwitch,
    sendResponseToWebView: createPageResponder(webviewRef),
    showUnsupportedNetworkAlert: () =>
      setAlertState({
        title: t('browser.unsupportedNetworkTitle'),
        message: t('browser.unsupportedNetworkMessage'),
      }),
    sendWithRecovery: send,
    webviewRef,
  });
  const { handleZantAppMethod } = useDappBrowserZantAppBridge({
    activeAccount: selectedAccount,
    activeNetwork: selectedNetwork,
    currentUrl: address.visibleUrl,
    trusted: isTrusted,
    webviewRef,
    // Runs a task that does nothing through the same send as the Ethereum requests, so whatever
    // send does around a task is done here too, without a transaction from the task itself.
    ensureTransactionReady: () => send(async () => undefined),
    openWalletSession: session.openWalletSession,
    requestConfirmation,
    requestNetworkSwitch,
    setInvalidRouteAlert: (path) =>
      setAlertState({
        title: t('browser.invalidRouteTitle'),
        message: t('browser.invalidRouteMessage', { path }),
      }),
  });

  // Openability is judged by sourceUrl, not by the address on display, and the trusted origin is
  // null unless the page is trusted.
  const onMessage = (message: PageMessage) =>
    void handlePageMessage(message, {
      webviewRef,
      isDestinationAllowed: isOpenable(address.sourceUrl),
      trustedOrigin: isTrusted ? siteOrigin : null,
      onPageEvent: input.onPageEvent,
      openX: links.openX,
      openXAuthorization: links.openXAuthorization,
      handleZantAppMethod,
      handleEthereumMethod,
    });
  /** What a document has asked ends with it: the next one wouldn't know of the answer. */
  const onDocumentGone = () => {
    confirmation.endAll();
    endSends();
  };
  return {
    networkSwitch,
    phishing,
    recovery,
    confirmation,
    session,
    signOut,
    links,
    onMessage,
    onDocumentGone,
  };
}

/**
 * Derived from the hook, so a field added to or removed from its result changes this type as well.
 */
export type PageServices = ReturnType<typeof usePageServices>;
