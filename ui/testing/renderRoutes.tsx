import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import type { ComponentType } from 'react';
import { UiKitProvider } from '../toolkit/UiKitProvider';

/** For tests: draws the screens of a journey. The clock stands still until real timers are asked for. */
export function renderRoutes(routes: Record<string, ComponentType>, initialUrl: string) {
  return renderRouter({ _layout: Layout, ...routes }, { initialUrl });
}

function Layout() {
  return (
    <UiKitProvider>
      <Stack />
    </UiKitProvider>
  );
}
