/*
 * Draws the splash picture while useStartupNavigation picks the first screen, and offers a
 * recovery notice when that fails.
 */
import type { ErrorBoundaryProps } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { Image, StyleSheet } from 'react-native';
import { readPreferencesAgain } from './readPreferencesAgain';
import { StartupRecovery } from './StartupRecovery';
import { useStartupNavigation } from './useStartupNavigation';

/** Goes on showing the splash picture while the first screen is chosen. */
export function FirstRoute() {
  useStartupNavigation();
  return (
    <>
      <StatusBar hidden />
      <Image
        source={require('@/assets/images/splash.png')}
        resizeMode="cover"
        style={StyleSheet.absoluteFill}
      />
    </>
  );
}

export function FirstRouteErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const startAgain = async () => {
    // Comes before the retry: the route would otherwise start again with the same unread
    // preferences. It does nothing when they are already there.
    await readPreferencesAgain();
    await retry();
  };
  return <StartupRecovery error={error} onRetry={() => void startAgain()} />;
}
