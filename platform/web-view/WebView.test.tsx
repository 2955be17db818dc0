/*
 * Renders the real phone `WebView` over a mocked system view, then takes the script and the
 * `onMessage` handler that the mock was given. Running that script on plain objects in place of
 * `window` plays documents without a browser.
 */
import { render } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import type { WebView as SystemWebView } from 'react-native-webview';

/**
 * Jest lifts `jest.mock` above the other statements and lets its factory name outer variables only
 * if they begin with "mock".
 */
const mockWebView = jest.fn((_props: ComponentProps<typeof SystemWebView>) => null);
jest.mock('react-native-webview', () => ({ WebView: mockWebView }));
// Tests get a page of their own by the plain name.
const { WebView } = jest.requireActual<typeof import('./WebView')>('./WebView.tsx');

test('a document announces itself once, whatever routes it opens, and nobody else can', () => {
  const onDocument = jest.fn();
  const onMessage = jest.fn();
  render(<WebView source={{ uri: '' }} onDocument={onDocument} onMessage={onMessage} />);
  const { injectedJavaScriptBeforeContentLoaded: script = '', ...view } =
    mockWebView.mock.lastCall?.[0] ?? {};
  const receive = (data: string) =>
    view.onMessage?.({ nativeEvent: { data, url: 'https://a.example' } } as never);
  const openDocument = () => {
    const page = { ReactNativeWebView: { postMessage: receive } };
    return () => new Function('window', script)(page);
  };

  const begin = openDocument();
  begin();
  begin();
  expect(onDocument).toHaveBeenCalledTimes(1);
  openDocument()();
  expect(onDocument).toHaveBeenCalledTimes(2);
  // `Math.random()` stays below 1, so the real mark can't be "document:1"; the guess arrives as an
  // ordinary message.
  receive('document:1');
  expect(onDocument).toHaveBeenCalledTimes(2);
  expect(onMessage.mock.calls).toEqual([[{ data: 'document:1', sender: 'https://a.example' }]]);
});
