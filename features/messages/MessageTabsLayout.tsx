/*
 * Shows the header from context above the messaging tabs and passes each tab's screen through the
 * same wrappers as the stack around them. It draws no tab bar of its own.
 */
import { Tabs } from 'expo-router/js-tabs';
import { use } from 'react';
import { WalletSocialModeHeaderContext } from '@/frame/tabs/modeHeaderContexts';
import { useInstantTabScreenOptions } from '@/frame/tabs/useInstantTabScreenOptions';
import { WithoutTopInset } from '@/frame/tabs/WithoutTopInset';
import { renderRecoverableScreen } from '@/ui/errors/renderRecoverableScreen';
import { ScreenInFront } from '@/ui/navigation/ScreenInFront';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';

/** The messaging tabs. The wallet's tab layout draws their bottom bar. */
export function MessageTabsLayout() {
  const header = use(WalletSocialModeHeaderContext);
  const { pageBg } = useBrandTokens();
  // The header stands outside the navigator, so it stays in place when the tab changes. Returning
  // null from tabBar suppresses the default bar. The index tab is rendered before its first visit
  // and isn't frozen when out of sight.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      {header}
      <WithoutTopInset>
        <Tabs
          tabBar={() => null}
          screenLayout={(props) => <ScreenInFront>{renderRecoverableScreen(props)}</ScreenInFront>}
          screenOptions={useInstantTabScreenOptions(pageBg, true)}
        >
          <Tabs.Screen name="index" options={{ lazy: false, freezeOnBlur: false }} />
          <Tabs.Screen name="contacts" />
          <Tabs.Screen name="live" />
          <Tabs.Screen name="profile" />
        </Tabs>
      </WithoutTopInset>
    </Box>
  );
}
