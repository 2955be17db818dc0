import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import type { WebViewHandle } from '@/platform/web-view/types';
import { buildReloginScript } from './activityRelogin';
import {
  ACTIVITY_WALLET_SWITCH_CANCEL_EVENT,
  ACTIVITY_WALLET_SWITCH_START_EVENT,
  buildPageEventScript,
  buildSessionWipeScript,
} from './activitySessionScripts';

interface WalletSessionSwitchInput {
  activeAddress: string;
  /** The app's half of the page's sign-in; "" without one. */
  activityToken: string;
  /** Null while the page shown isn't trusted: no other hears of a switch. */
  trustedOrigin: string | null;
  webviewRef: RefObject<WebViewHandle | null>;
}

/** Keeps the user of a trusted page the same as the app's selected account. */
export function useDappBrowserWalletSessionSwitch(input: WalletSessionSwitchInput) {
  const { activeAddress, activityToken, trustedOrigin, webviewRef } = input;
  /** What was selected when the user began to switch; null while nobody does. */
  const switchedFrom = useRef<string | null>(null);
  const lastToken = useRef('');
  const reloadFrame = useRef(0);

  const runInPage = (build: (origin: string) => string) => {
    if (trustedOrigin !== null) webviewRef.current?.injectJavaScript(build(trustedOrigin));
  };
  /** After the scripts, and once, however many reasons there are. */
  const reload = () => {
    if (trustedOrigin === null) return;
    cancelAnimationFrame(reloadFrame.current);
    reloadFrame.current = requestAnimationFrame(() => webviewRef.current?.reload());
  };

  const followToken = useEffectEvent(() => {
    // A page that is left meanwhile learns of the change when it is back.
    if (trustedOrigin === null) return;
    const isDropped = lastToken.current !== '' && activityToken === '';
    lastToken.current = activityToken;
    if (!isDropped) return;
    runInPage(buildSessionWipeScript);
    if (switchedFrom.current === null) reload();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change is looked at
  useEffect(() => followToken(), [activityToken, trustedOrigin]);
  useEffect(() => () => cancelAnimationFrame(reloadFrame.current), []);

  return {
    start: () => {
      switchedFrom.current ??= activeAddress;
      runInPage((origin) => buildPageEventScript(ACTIVITY_WALLET_SWITCH_START_EVENT, origin));
    },
    finish: (newAddress: string) => {
      const former = switchedFrom.current ?? activeAddress;
      switchedFrom.current = null;
      const address = newAddress.trim();
      if (!address || address === former.trim()) return;
      runInPage((origin) => buildReloginScript(origin, address));
      reload();
    },
    cancel: () => {
      if (switchedFrom.current === null) return;
      switchedFrom.current = null;
      runInPage((origin) => buildPageEventScript(ACTIVITY_WALLET_SWITCH_CANCEL_EVENT, origin));
    },
  };
}
