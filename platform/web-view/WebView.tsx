import { useImperativeHandle, useRef, useState } from 'react';
import { WebView as SystemWebView } from 'react-native-webview';
import type { WebViewProps } from './types';

const ANY_ADDRESS = ['*'];
const MEDIA_CAPTURE = {
  grant: 'grantIfSameHostElsePrompt',
  prompt: 'prompt',
  deny: 'deny',
} as const;

/** Callers draw what covers a page that loads or has failed. */
const renderNothing = () => <></>;

/**
 * The one web view of the app. Never `incognito`: that wipes the cookies of all views. Nor a list of
 * allowed addresses: the library opens all others in other apps by itself, unasked.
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
  isScalable = true,
  hasOverScroll = true,
  isHardwareLayer = false,
  applicationName,
}: WebViewProps) {
  const view = useRef<SystemWebView>(null);
  const hasCrashed = useRef(false);
  const [life, setLife] = useState(0);
  // Frames of other sites can post messages, too, but not guess this one.
  const [documentMark] = useState(() => `document:${Math.random()}`);
  const announcement = onDocument ? announceDocument(documentMark) : '';

  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
    goBack: () => view.current?.goBack(),
    stopLoading: () => view.current?.stopLoading(),
    clearCache: (includeDiskFiles) => view.current?.clearCache?.(includeDiskFiles),
    reload: () => {
      // A view whose page has crashed is of no more use.
      if (hasCrashed.current) setLife(life + 1);
      else view.current?.reload();
      hasCrashed.current = false;
    },
  }));

  return (
    <SystemWebView
      key={life}
      ref={view}
      source={source}
      style={style}
      injectedJavaScriptBeforeContentLoaded={announcement + scriptBeforeContent}
      originWhitelist={ANY_ADDRESS}
      onMessage={
        onMessage &&
        (({ nativeEvent: { data, url } }) => {
          if (data === documentMark) onDocument?.();
          else onMessage({ data, sender: url ?? '' });
        })
      }
      onLoadStart={({ nativeEvent }) => {
        // Routes within a page start no load; nor does the page that tells of an error.
        if (nativeEvent.loading) onLoadStart?.(nativeEvent.url);
        // Not `onNavigationStateChange`: it also names pages that were given up before they came,
        // so that any page could show another's address above itself.
        onNavigate?.(nativeEvent);
      }}
      // Its `onLoadEnd` comes twice for a failed load.
      onLoad={({ nativeEvent }) => onLoadEnd?.(nativeEvent.url)}
      onError={({ nativeEvent }) => onLoadError?.(nativeEvent.url)}
      onHttpError={({ nativeEvent }) => onHttpError?.(nativeEvent.url)}
      onRenderProcessGone={() => {
        hasCrashed.current = true;
        onLoadError?.('uri' in source ? source.uri : '');
      }}
      onShouldStartLoadWithRequest={
        mayLoad && (({ url, isTopFrame }) => mayLoad({ url, isTopFrame }))
      }
      // Without a taker, links for new windows would load in a hidden view that knows no rules.
      setSupportMultipleWindows={onOpenWindow !== undefined}
      onOpenWindow={onOpenWindow && (({ nativeEvent }) => onOpenWindow(nativeEvent.targetUrl))}
      javaScriptCanOpenWindowsAutomatically={false}
      mediaCapturePermissionGrantType={MEDIA_CAPTURE[mediaCapture]}
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      allowsProtectedMedia
      geolocationEnabled={false}
      mixedContentMode="never"
      cacheMode="LOAD_DEFAULT"
      textZoom={100}
      forceDarkOn={false}
      scalesPageToFit={isScalable}
      setBuiltInZoomControls={isScalable}
      overScrollMode={hasOverScroll ? 'always' : 'never'}
      androidLayerType={isHardwareLayer ? 'hardware' : 'none'}
      applicationNameForUserAgent={applicationName}
      renderLoading={renderNothing}
      renderError={renderNothing}
    />
  );
}

/**
 * The load events don't tell a document from a route within it, but only a document is new to this.
 * It begins the function that holds the page's script, too: only as strict code does that hide its
 * source from the functions of the page that it calls.
 */
function announceDocument(mark: string): string {
  const name = JSON.stringify(mark);
  return `"use strict";
  if (!window[${name}]) {
    Object.defineProperty(window, ${name}, { value: true });
    window.ReactNativeWebView?.postMessage(${name});
  }\n`;
}
