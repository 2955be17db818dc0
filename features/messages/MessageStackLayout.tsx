import { Stack } from 'expo-router';
import { useSyncExternalStore } from 'react';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { requiresNativeImUpgrade, subscribeNativeImUpgrade } from '@/im/requests/upgradeGate';
import { renderRecoverableScreen } from '@/ui/errors/renderRecoverableScreen';
import { ScreenInFront } from '@/ui/navigation/ScreenInFront';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { NativeImChatSurfaceProvider } from '../chat/NativeImChatSurfaceProvider';
import { NativeImUpgradeGate } from './NativeImUpgradeGate';
import { SelfHostedImRouteGuard } from './SelfHostedImRouteGuard';

/** All pages of messaging. While the app is too old for them, each leaves its place to the way to the update. */
export function MessageStackLayout() {
  const needsUpgrade = useSyncExternalStore(subscribeNativeImUpgrade, requiresNativeImUpgrade);
  const { pageBg } = useBrandTokens();
  return (
    <>
      {isProductionSelfHostedDeployment() && !needsUpgrade ? <SelfHostedImRouteGuard /> : null}
      <NativeImChatSurfaceProvider>
        <Stack
          screenLayout={needsUpgrade ? renderUpgradeGate : renderScreen}
          screenOptions={{
            headerShown: false,
            freezeOnBlur: true,
            animation: 'none',
            gestureEnabled: true,
            contentStyle: { backgroundColor: pageBg },
          }}
        >
          {/* The first one lies beneath a chat that is opened from elsewhere in the app. */}
          <Stack.Screen name="(main)" />
          <Stack.Screen name="groups/[groupId]/index" options={OVER_THE_PAGE_BEFORE} />
          <Stack.Screen name="private/[userId]/index" options={OVER_THE_PAGE_BEFORE} />
          {/* Whoever opens a room again comes back to it: a second screen would take it off the air. */}
          <Stack.Screen name="live/[roomId]" dangerouslySingular />
        </Stack>
      </NativeImChatSurfaceProvider>
    </>
  );
}

const renderUpgradeGate = () => <NativeImUpgradeGate />;

const renderScreen = (props: Parameters<typeof renderRecoverableScreen>[0]) => (
  <ScreenInFront>{renderRecoverableScreen(props)}</ScreenInFront>
);

/** A chat comes over the list that it was opened from. */
const OVER_THE_PAGE_BEFORE = {
  presentation: 'transparentModal',
  contentStyle: { backgroundColor: 'transparent' },
} as const;
