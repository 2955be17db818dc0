/*
 * While the screen has focus, takes the back key and decides with resolveDappHardwareBackMode
 * whether the page hears of it as an event, the web view goes back or the key is left unused. The
 * decision rests in part on the messaging route that the page last reported through the returned
 * function, kept in a ref so that a report causes no render.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { isRecord } from '@/api/isRecord';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import type { WebViewHandle } from '@/platform/web-view/types';
import { isImActivityUrl, resolveDappHardwareBackMode } from './imPages';

const TELL_PAGE = "window.dispatchEvent(new Event('zantApp:hardware-back')); true;";

interface HardwareBackInput {
  isFocused: boolean;
  canGoBack: boolean;
  isImWebview: boolean;
  webviewRef: React.RefObject<WebViewHandle | null>;
}

/** Gives the back key to the page first. Returns what has to hear of the page's messages. */
export function useDappHardwareBack(input: HardwareBackInput) {
  const { isFocused, canGoBack, isImWebview, webviewRef } = input;
  const imRoute = useRef('');
  const onBack = useEffectEvent(() => {
    const page = webviewRef.current;
    const mode = resolveDappHardwareBackMode({ canGoBack, isImWebview, pathname: imRoute.current });
    if (!page || mode === 'native') return false;
    if (mode === 'im') page.injectJavaScript(TELL_PAGE);
    else page.goBack();
    return true;
  });
  // onBack reads the values of the latest render, so only a change of focus renews the
  // subscription.
  useEffect(() => (isFocused ? subscribeBackKey(() => onBack()) : undefined), [isFocused]);

  return (type: unknown, payload: unknown) => {
    if (type !== 'zantAppEvent' || !isImWebview || !isRecord(payload)) return;
    const { event, pathname } = payload;
    if (event !== 'im_route_change' || typeof pathname !== 'string') return;
    if (isImActivityUrl(`https://page.example${pathname}`)) imRoute.current = pathname;
  };
}
