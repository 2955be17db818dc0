import { useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import type { WebViewProps } from './types';

/** A page as a test plays it: wrap its calls in `act`. */
class ShownPage {
  props: WebViewProps = { source: { html: '' } };
  /** What the app ran in the open page, the oldest first. */
  readonly injected: string[] = [];
  /** What else the app did with the page. */
  readonly calls: ('goBack' | 'reload' | 'stopLoading')[] = [];

  post(message: unknown, sender: string): void {
    const data = typeof message === 'string' ? message : JSON.stringify(message);
    this.props.onMessage?.({ data, sender });
  }

  /** The page follows a link, as far as the app lets it, and loads to its end. */
  follow(url: string, canGoBack = true): void {
    if (this.props.mayLoad?.({ url }) === false) return;
    this.open(url, canGoBack);
    this.props.onLoadEnd?.(url);
  }

  /** The document comes, but goes on loading. */
  open(url: string, canGoBack = false): void {
    this.props.onDocument?.();
    this.props.onLoadStart?.(url);
    this.props.onNavigate?.({ url, canGoBack, canGoForward: false });
  }
}

let shown: ShownPage | null = null;

export function WebView({ ref, ...props }: WebViewProps) {
  const [page] = useState(() => new ShownPage());
  useEffect(() => {
    Object.assign(page, { props });
  });
  useEffect(() => {
    shown = page;
    return () => {
      shown = null;
    };
  }, [page]);
  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => void page.injected.push(script),
    goBack: () => void page.calls.push('goBack'),
    reload: () => void page.calls.push('reload'),
    stopLoading: () => void page.calls.push('stopLoading'),
  }));
  return <View testID="web-view" style={props.style} />;
}

/** The page that is on screen. */
export function getShownPage(): ShownPage {
  if (!shown) throw new Error('No web view is mounted');
  return shown;
}
