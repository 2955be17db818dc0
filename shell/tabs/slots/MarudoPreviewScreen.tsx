import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { Box } from '@/ui/toolkit/Box';
import { Browser } from './Browser';
import { getMarudoPreviewUrl } from './marudoPreviewUrl';

/** The mining service's page from a developer's own machine. */
export function MarudoPreviewScreen() {
  const uri = getMarudoPreviewUrl();
  const [focusSignal, setFocusSignal] = useState(0);
  // The navigator takes a new function for a new focus.
  useFocusEffect(useCallback(() => setFocusSignal((count) => count + 1), []));
  return (
    <Box className="flex-1 bg-brand-page-bg">
      {uri ? <Browser uri={uri} focusSignal={focusSignal} isDeveloperPage /> : null}
    </Box>
  );
}
