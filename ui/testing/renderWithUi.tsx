import { render } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { i18n, initI18n } from '../i18n/i18n';
import { UiKitProvider } from '../toolkit/UiKitProvider';

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 800 },
  insets: { top: 24, right: 0, bottom: 0, left: 0 },
};

/** For tests: draws a screen or a dialog inside what the root of the app gives it. */
export function renderWithUi(element: ReactElement) {
  if (!i18n.isInitialized) initI18n();
  return render(element, { wrapper: Root });
}

function Root({ children }: { children: ReactNode }) {
  return (
    <SafeAreaProvider initialMetrics={METRICS}>
      <UiKitProvider>{children}</UiKitProvider>
    </SafeAreaProvider>
  );
}
