import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { DappBrowserView } from './DappBrowserView';
import { useTradeBrowserUrl } from './useTradeBrowserUrl';

/** The trade page of the selected account, which starts anew for another one. */
export function TradeBrowserScreen() {
  const { selectedAddress, tradeUri } = useTradeBrowserUrl();
  const [focusSignal, setFocusSignal] = useState(0);
  // The navigator takes a new function for a new focus.
  useFocusEffect(useCallback(() => setFocusSignal((count) => count + 1), []));
  return (
    <DappBrowserView
      key={selectedAddress ?? 'trade-browser'}
      uri={tradeUri}
      showToolbar={false}
      scene="gold"
      focusSignal={focusSignal}
    />
  );
}
