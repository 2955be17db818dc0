import { type RefObject, useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { subscribeIncomingLinks } from '@/platform/incoming-links/subscribeIncomingLinks';
import { openAddress } from '@/platform/open-address/openAddress';
import type { PageRequest, WebViewHandle } from '@/platform/web-view/types';
import { useT } from '@/ui/i18n/t';
import type { BrowserAlert } from './browserAlert';
import { buildTessamundXBridgeScript } from './buildTessamundXBridgeScript';
import type { TessamundNativeApp } from './tessamundXCallback';
import { resolveTessamundXLink, TESSAMUND_X_PROFILE } from './tessamundXLink';
import { XHandoff } from './XHandoff';

interface ExternalLinksInput {
  /** The address of the page that is shown. */
  visibleUrl: string;
  /** Stays the same while the app runs. */
  nativeApp?: TessamundNativeApp;
  webviewRef: RefObject<WebViewHandle | null>;
  setVisibleUrl: (url: string) => void;
  /** Looks for a phishing site; the page loads meanwhile. */
  checkUrl: (url: string) => void;
  setAlertState: (alert: BrowserAlert) => void;
}

/** Decides which links of a page load in place, which leave the app, and which open nowhere. */
export function useDappExternalLinks(input: ExternalLinksInput) {
  const { visibleUrl, nativeApp, webviewRef, setVisibleUrl, checkUrl, setAlertState } = input;
  const t = useT();
  const [handoff] = useState(
    () => new XHandoff(nativeApp, (script) => webviewRef.current?.injectJavaScript(script)),
  );
  useEffect(() => handoff.show(visibleUrl), [handoff, visibleUrl]);
  useEffect(() => {
    const endings = [
      appState.subscribe((status) => handoff.followApp(status)),
      subscribeIncomingLinks((url) => handoff.receiveLink(url)),
      () => handoff.end(),
    ];
    return () => {
      for (const end of endings) end();
    };
  }, [handoff]);

  const showOpenError = (error: unknown) => {
    captureError(error, { operation: 'open_dapp_external_link' });
    setAlertState({ title: t('common.cannotOpenTitle'), message: t('common.error') });
  };

  const askToOpenApp = (url: string) =>
    setAlertState({
      title: t('common.openThirdAppTitle'),
      message: t('common.openThirdAppDesc'),
      cancelText: t('common.cancel'),
      confirmText: t('common.allow'),
      // Phones hide other apps from the question whether one takes the link: trying is the answer.
      onConfirm: () => {
        openAddress(url).catch(() =>
          setAlertState({
            title: t('common.cannotOpenTitle'),
            message: t('common.cannotOpenDesc', { url }),
          }),
        );
      },
    });

  const onShouldStartLoadWithRequest = ({ url, isTopFrame = true }: PageRequest): boolean => {
    if (isTopFrame && resolveTessamundXLink(visibleUrl, url)) {
      handoff.openX(url).catch(showOpenError);
      return false;
    }
    if (isWebAddress(url)) {
      if (isTopFrame) setVisibleUrl(url);
      checkUrl(url);
      return true;
    }
    if (url === 'about:blank') return true;
    if (!url.startsWith('file://')) askToOpenApp(url);
    return false;
  };

  const onOpenWindow = (url: string) => {
    if (!resolveTessamundXLink(visibleUrl, url) && isWebAddress(url)) {
      openAddress(url).catch(showOpenError);
    } else onShouldStartLoadWithRequest({ url });
  };

  return {
    /** The page may hand links over to X; only then it may open windows, too. */
    enabled: resolveTessamundXLink(visibleUrl, TESSAMUND_X_PROFILE) !== null,
    openX: (url: unknown, source?: string) => handoff.openX(url, source),
    openXAuthorization: (url: unknown, source?: string) => handoff.openXAuthorization(url, source),
    onOpenWindow,
    onShouldStartLoadWithRequest,
    injectedScript: buildTessamundXBridgeScript(nativeApp),
  };
}

function isWebAddress(url: string): boolean {
  return url.startsWith('https://') || url.startsWith('http://');
}
