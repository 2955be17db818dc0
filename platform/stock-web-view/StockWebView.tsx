/*
 * Shows a web page and answers its requests over a message channel. Simple requests are answered
 * at once; the others wait in a map under an id of their own until the parent calls
 * completeAuthorization with that id. Replies go back as injected scripts. A new load empties the
 * map, so answers meant for an earlier page find nothing.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import type { PageMessage, WebViewHandle } from '@/platform/web-view/types';
import { WebView } from '@/platform/web-view/WebView';
import {
  buildReplyScript,
  CHANNEL_SCRIPT,
  type PageRequest,
  readPageRequest,
  toActionText,
  toPageReply,
} from './pageChannel';
import type { StockWebViewProps } from './types';

/** Stands in for the phone's own view in a browser. */
export function StockWebView({
  ref,
  launchUrl,
  appearanceScript,
  presentationScript = '',
  bridgeScript = '',
  isShown,
  style,
  onAuthorizationRequest,
  onFailure,
}: StockWebViewProps) {
  const view = useRef<WebViewHandle>(null);
  const canGoBack = useRef(false);
  const count = useRef(0);
  const [waiting] = useState(() => new Map<string, PageRequest>());
  const { origin } = new URL(launchUrl);

  const answer = (request: PageRequest, reply: object) =>
    view.current?.injectJavaScript(buildReplyScript(request, reply));
  useImperativeHandle(ref, () => ({
    completeAuthorization: async (id, status) => {
      const request = waiting.get(id);
      if (!request) return false;
      // Taken out before the reply, so a request is answered once; a second call with this id
      // gives false.
      waiting.delete(id);
      const reply = toPageReply(request, status);
      // A closed deposit has no reply, yet it counts as completed.
      if (reply) answer(request, reply);
      return true;
    },
  }));

  useEffect(
    () =>
      isShown
        ? subscribeBackKey(() => {
            if (canGoBack.current) view.current?.goBack();
            return canGoBack.current;
          })
        : undefined,
    [isShown],
  );
  useEffect(() => {
    view.current?.injectJavaScript(appearanceScript);
  }, [appearanceScript]);

  const onMessage = ({ data, sender }: PageMessage) => {
    // Messages from another origin than the launch address are dropped unread.
    const request = sender === origin ? readPageRequest(data) : null;
    if (!request) return;
    if (request.method === 'getCapabilities') answer(request, { ok: true, value: {} });
    else if (request.method === 'close') {
      // The reply goes first, since going back may take away the page that waits for it.
      answer(request, { ok: true, value: true });
      if (canGoBack.current) view.current?.goBack();
    } else {
      // The count goes on across page loads, so a late answer to request 1 of an old page can't
      // hit a request of the new one.
      count.current += 1;
      const id = String(count.current);
      waiting.set(id, request);
      onAuthorizationRequest?.({ id, requestId: toActionText(request) });
    }
  };
  return (
    <WebView
      ref={view}
      source={{ uri: launchUrl }}
      style={style}
      scriptBeforeContent={CHANNEL_SCRIPT + presentationScript + bridgeScript}
      mediaCapture="deny"
      mayLoad={({ url }) => new URL(url).origin === origin}
      onNavigate={(state) => {
        canGoBack.current = state.canGoBack;
      }}
      onLoadStart={() => waiting.clear()}
      onLoadEnd={() => view.current?.injectJavaScript(appearanceScript)}
      onMessage={onMessage}
      onHttpError={() => onFailure?.('load-failed')}
      onLoadError={() => onFailure?.('load-failed')}
    />
  );
}
