import '@/ui/i18n/messages/theme';
import { QueryClientProvider } from '@tanstack/react-query';
import { NavigationBar } from 'expo-navigation-bar';
import { ThemeProvider } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { type ReactNode, useState } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import type { ColorMode, ColorThemeId, FontWeightPreference } from '@/config/preferences';
import { AccountSecurityProvider } from '@/features/security/AccountSecurityProvider';
import { TaskProvider } from '@/payments/sent/TaskProvider';
import { AppLockGate } from '@/shell/lock/AppLockGate';
import { NotificationAccessNotice } from '@/shell/notice/NotificationAccessNotice';
import { RecoveryDialogHost } from '@/ui/errors/RecoveryDialogHost';
import { FontScaleContext, FontWeightContext } from '@/ui/text/fontContexts';
import { getThemeTokenSet } from '@/ui/theme/colorThemes';
import { GestureRoot } from '@/ui/toolkit/GestureRoot';
import { KeyboardProvider } from '@/ui/toolkit/keyboard';
import { UiKitProvider, useResolvedColorMode } from '@/ui/toolkit/UiKitProvider';
import { AndroidSystemBarProtection } from './AndroidSystemBarProtection';
import { getNavigationTheme } from './navigationTheme';
import { createQueryClient } from './queryClient';

interface AppProvidersProps {
  colorMode: ColorMode;
  colorThemeId: ColorThemeId;
  fontScale: number;
  fontWeightPreference: FontWeightPreference;
  /** Preferences and database stand, so the notification access can be checked. */
  notificationsReady: boolean;
  children: ReactNode;
}

/** What every screen draws inside of, the ones before the database stands included. */
export function AppProviders(props: AppProvidersProps) {
  const { colorMode, colorThemeId, fontScale, fontWeightPreference, children } = props;
  const [queryClient] = useState(createQueryClient);
  const mode = useResolvedColorMode(colorMode);
  const { brand } = getThemeTokenSet(mode, colorThemeId);
  const barContent = mode === 'dark' ? 'light' : 'dark';
  return (
    <KeyboardProvider>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <GestureRoot style={{ flex: 1, width: '100%' }}>
          <QueryClientProvider client={queryClient}>
            <FontScaleContext value={fontScale}>
              <FontWeightContext value={fontWeightPreference}>
                <UiKitProvider mode={colorMode} colorThemeId={colorThemeId} fontScale={fontScale}>
                  <TaskProvider>
                    <ThemeProvider value={getNavigationTheme(mode, colorThemeId)}>
                      <AccountSecurityProvider>{children}</AccountSecurityProvider>
                      <NotificationAccessNotice enabled={props.notificationsReady} />
                      <AndroidSystemBarProtection
                        backgroundColor={brand.pageBg}
                        bottomBackgroundColor={brand.navigationSurface}
                      />
                      <AppLockGate />
                      <RecoveryDialogHost />
                      <StatusBar style={barContent} />
                      <NavigationBar style={barContent} />
                    </ThemeProvider>
                  </TaskProvider>
                </UiKitProvider>
              </FontWeightContext>
            </FontScaleContext>
          </QueryClientProvider>
        </GestureRoot>
      </SafeAreaProvider>
    </KeyboardProvider>
  );
}
