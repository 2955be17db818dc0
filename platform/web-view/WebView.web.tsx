/*
 * Drives an iframe by messages: the page in it sends events, which `onPageEvent` turns into
 * callbacks, and orders go back the same way. `asked` holds the address wanted last, `hasStarted`
 * tells whether its page has reported, and `history` supplies the state for `onNavigate`. A page
 * that sends no `start` is reported by `onFrameLoad` instead, after a short wait.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { toLocalAddress, toPublicAddress } from '@/platform/local-sites/localSites';
import { PageHistory } from './PageHistory';
import { PAGE_RUNTIME, type PageCommand, type PageEvent } from './pageRuntime';
import type { WebViewProps } from './types';

/** A page's "start" can come a little later than the frame's own event. */
const START_GRACE_MS = 100;

/**
 * A frame in place of the phone's web view. Only pages that begin with `PAGE_RUNTIME`, as the local
 * stand-in's and those given as text do, run what is injected and ask before they follow links.
 */
export function WebView({
  ref,
  source,
  style,
  scriptBeforeContent = '',
  onMessage,
  onNavigate,
  onDocument,
  onLoadStart,
  onLoadEnd,
  onLoadError,
  onHttpError,
  mayLoad,
  onOpenWindow,
  mediaCapture = 'prompt',
}: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [history] = useState(() => new PageHistory());
  const asked = useRef('uri' in source ? source.uri : '');
  const hasStarted = useRef(false);
  // Kept from the first render so that the frame's `src` stays the same; later addresses go
  // through `load`, which replaces the frame's location.
  const [firstAddress] = useState(asked.current);

  const order = (command: PageCommand) =>
    frame.current?.contentWindow?.postMessage({ zantApp: command }, '*');
  const load = (url: string) => {
    asked.current = url;
    hasStarted.current = false;
    // Leaves no entry in the history of the app itself.
    frame.current?.contentWindow?.location.replace(toLocalAddress(url));
  };

  const onPageEvent = useEffectEvent((page: PageEvent, sender: string, isTopFrame: boolean) => {
    if (page.event === 'message') onMessage?.({ data: page.data, sender });
    else if (page.event === 'link') {
      // Only a plain `false` stops the link: without `mayLoad` the result is `undefined`, and the
      // page loads.
      if (page.isNewWindow && onOpenWindow) onOpenWindow(page.url);
      else if (mayLoad?.({ url: page.url, isTopFrame }) !== false) load(page.url);
    } else if (page.event === 'backKey') {
      document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    } else if (!isTopFrame) return;
    else if (page.event === 'start') {
      hasStarted.current = true;
      // The page may have got here by itself. Noting its address keeps `showAddress` from loading
      // it again when the app passes the same one back as `source`.
      asked.current = page.url;
      history.openDocument(page.url);
      // Comes before `begin`, because the page holds back its "text/page" scripts until that
      // order: the app hears of the new document before they can send anything.
      onDocument?.();
      order({ command: 'begin', script: scriptBeforeContent });
      onLoadStart?.(page.url);
      onNavigate?.(history.state);
      if (page.status >= 400) onHttpError?.(page.url);
    } else if (page.event === 'route') {
      history.openRoute(page.url, page.isNew);
      onNavigate?.(history.state);
    } else {
      onLoadEnd?.(history.state.url);
      onNavigate?.(history.state);
    }
  });

  useEffect(() => {
    const onWindowMessage = ({ data, source: from, origin }: MessageEvent) => {
      const page: PageEvent | undefined = data?.zantPage;
      const own = frame.current?.contentWindow;
      // Other windows can post here too, so what doesn't come from this frame or one nested in it
      // is dropped.
      if (!page || !own || !isInside(from as Window, own)) return;
      onPageEvent(page, toPublicAddress(origin), from === own);
    };
    window.addEventListener('message', onWindowMessage);
    return () => window.removeEventListener('message', onWindowMessage);
  }, []);

  const address = 'uri' in source ? source.uri : null;
  const showAddress = useEffectEvent((url: string) => {
    // On mount both are equal and nothing happens, as the `src` attribute already loads the first
    // address.
    if (url !== asked.current) load(url);
  });
  useEffect(() => {
    if (address !== null) showAddress(address);
  }, [address]);

  const onFrameLoad = () => {
    if ('html' in source) return;
    const url = asked.current;
    setTimeout(() => {
      // Gives up if the page has sent its `start` within the 100 ms, or if another address was
      // asked for meanwhile.
      if (hasStarted.current || url !== asked.current) return;
      // An address that `toLocalAddress` changes belongs to a page that should have sent `start`,
      // so its silence counts as a failure. Any other site can't report, so its load passes for a
      // success.
      const isLocal = toLocalAddress(url) !== url;
      history.openDocument(url);
      if (!isLocal) {
        onDocument?.();
        onLoadStart?.(url);
      }
      onNavigate?.(history.state);
      onLoadEnd?.(url);
      // Browsers show a page of their own for a site that doesn't answer.
      if (isLocal) onLoadError?.(url);
    }, START_GRACE_MS);
  };

  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => order({ command: 'run', script }),
    stopLoading: () => order({ command: 'stop' }),
    reload: () => {
      history.awaitReload();
      load(asked.current);
    },
    goBack: () => {
      const previous = history.goBack();
      if (!previous) return;
      if (!previous.isSameDocument) return load(previous.url);
      // The page changes its address and fires `popstate` without reporting a route, so
      // `onNavigate` has to be called here. A step to another document gets that call from its
      // load.
      order({ command: 'route', url: previous.url });
      onNavigate?.(history.state);
    },
  }));

  // "grant" and "prompt" come to the same here: both leave the question to the browser.
  const media = mediaCapture === 'deny' ? '' : 'camera; microphone; ';
  const page =
    'html' in source
      ? {
          srcDoc: `<!doctype html><script>${PAGE_RUNTIME}</script>${source.html}`,
          sandbox: 'allow-scripts',
        }
      : {
          src: toLocalAddress(firstAddress),
          sandbox: 'allow-scripts allow-same-origin allow-forms',
        };
  return (
    <View style={[{ flex: 1 }, style]}>
      <iframe
        ref={frame}
        title={firstAddress}
        {...page}
        allow={`${media}autoplay; fullscreen; clipboard-write`}
        onLoad={onFrameLoad}
        style={{ border: 0, width: '100%', height: '100%' }}
      />
    </View>
  );
}

/** The page itself or a frame in it. */
function isInside(from: Window, page: Window): boolean {
  // The topmost window is its own parent, which ends the climb when `page` isn't among the
  // ancestors.
  let frame = from;
  while (frame !== page && frame !== frame.parent) frame = frame.parent;
  return frame === page;
}
