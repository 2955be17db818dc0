/*
 * Shows the stock page in a web view and connects the view's events to the `page` object from
 * createStockDocument. That object answers for loads, messages and going back; the component lends
 * it the view's handle and injects the scripts. Scripts go in after each finished load, and again
 * when the page becomes interactive.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { WebViewHandle } from '@/platform/web-view/types';
import { WebView } from '@/platform/web-view/WebView';
import type { PageOwner } from './answerPageCall';
import { createStockDocument } from './createStockDocument';

export interface PelvastraWebViewHandle {
  /** False where there is no page to go back to. */
  goBackIfPossible: () => boolean;
}

/**
 * The PageOwner members reach `page` only as they are at the first render. Another launch
 * therefore needs a new mount, for instance through a different key.
 */
interface PelvastraWebViewProps extends PageOwner {
  ref?: Ref<PelvastraWebViewHandle>;
  appearanceScript: string;
  /** The bridge, with whatever runs before it. */
  authorizationScript: string;
  backgroundColor: string;
  interactive: boolean;
}

/**
 * The `?.` makes this do nothing in a document that has not defined the function.
 */
const CHECK_SIGN_ON = 'window.__zantStockCheckSso?.();true;';
const ignore = () => {};

/** The stock page in a web view that shares its storage; test builds only. */
export function PelvastraWebView({
  ref,
  appearanceScript,
  authorizationScript,
  backgroundColor,
  interactive,
  ...owner
}: PelvastraWebViewProps) {
  const view = useRef<WebViewHandle>(null);
  // One view shows one launch.
  const [page] = useState(() => createStockDocument(owner));
  useImperativeHandle(ref, () => ({ goBackIfPossible: page.goBackIfPossible }), [page]);
  // React sets the ref before effects run, so the handle is there to attach. The cleanup takes it
  // back, so that `page` doesn't hold on to an unmounted view.
  useEffect(() => {
    page.attach(view.current);
    return () => page.attach(null);
  }, [page]);

  useEffect(() => {
    if (interactive) view.current?.injectJavaScript(appearanceScript);
  }, [interactive, appearanceScript]);
  // Kept apart from the effect above, so that a change of appearance alone doesn't trigger another
  // sign-on check.
  useEffect(() => {
    if (interactive) view.current?.injectJavaScript(CHECK_SIGN_ON);
  }, [interactive]);

  return (
    <WebView
      ref={view}
      source={{ uri: owner.launch.uri }}
      style={{ flex: 1, backgroundColor }}
      scriptBeforeContent={authorizationScript}
      mediaCapture="deny"
      mayLoad={page.mayLoad}
      onOpenWindow={ignore}
      onLoadStart={page.onLoadStart}
      onNavigate={page.onNavigate}
      onLoadEnd={(url) => {
        page.onLoadEnd(url);
        // A new document has lost what was injected into the one before. The bridge goes in first,
        // and since it is also given as `scriptBeforeContent`, it must bear running twice in one
        // document.
        view.current?.injectJavaScript(`${authorizationScript}\n${appearanceScript}`);
      }}
      onMessage={page.onMessage}
      onHttpError={owner.onFailure}
      onLoadError={owner.onFailure}
    />
  );
}
