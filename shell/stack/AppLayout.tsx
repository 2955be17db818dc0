import '@/ui/i18n/messages/stack';
import { Stack } from 'expo-router';
import { useEffect } from 'react';
import { PlatformWinddownProvider } from '@/frame/winddown/PlatformWinddownProvider';
import { useStartupCorrectionEffect } from '@/shell/startup/useStartupCorrectionEffect';
import { renderRecoverableScreen } from '@/ui/errors/renderRecoverableScreen';
import { useT } from '@/ui/i18n/t';
import { prepareSelectedHoldings } from '@/wallet/session/selectionHoldings';
import { NetworkAccountBackfillContainer } from '@/wallet/sheets/NetworkAccountBackfillContainer';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';
import { isHeaderless } from './headerlessRoutes';
import { UpdatePrompts } from './UpdatePrompts';
import { useStackScreenOptions } from './useStackScreenOptions';

/** Every screen after the start: the tabs, and what is pushed over them. */
export function AppLayout() {
  return (
    <PlatformWinddownProvider>
      <AppLayoutContent />
    </PlatformWinddownProvider>
  );
}

function AppLayoutContent() {
  const t = useT();
  const screenOptions = useStackScreenOptions();
  const hasHydrated = useBootstrapHasHydrated();
  const isInitWallet = useBootstrapIsInitWallet();
  useStartupCorrectionEffect({ hasHydrated, isInitWallet });
  useEffect(prepareSelectedHoldings, []);
  return (
    <UpdatePrompts>
      <NetworkAccountBackfillContainer />
      <Stack
        screenLayout={renderRecoverableScreen}
        screenOptions={({ route }) => ({
          ...screenOptions,
          headerShown: !isHeaderless(route.name),
        })}
      >
        <Stack.Screen name="(tabs)" options={{ title: '', animationTypeForReplace: 'pop' }} />
        <Stack.Screen
          name="config/wallet-management"
          options={{ title: t('config.walletManagement') }}
        />
        <Stack.Screen name="config/messages" options={{ title: t('config.messageCenter') }} />
      </Stack>
    </UpdatePrompts>
  );
}
