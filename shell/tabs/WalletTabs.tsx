/*
 * Declares the tab navigator, with `WalletMessageTabBar` as its bar and `renderWalletTabScene`
 * around its screens. Each screen gets either a title with an icon or `HIDDEN`, and the webview
 * slots take theirs from the configured dock tabs. The stock screen is lazy unless `hasStocks` is
 * set, in which case it mounts before anybody opens it.
 */
import '@/ui/i18n/messages/tabs';
import { type BottomTabNavigationOptions, Tabs } from 'expo-router/js-tabs';
import { DOCK_WEBVIEW_SLOT_COUNT } from '@/frame/app-config/dockTabs';
import { useDockWebviewTabs } from '@/frame/app-config/useDockWebviewTabs';
import { useInstantTabScreenOptions } from '@/frame/tabs/useInstantTabScreenOptions';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { BottomTabIcon } from './bar/BottomTabIcon';
import { resolveBottomTabIconName } from './bar/bottomTabIcons';
import { WalletMessageTabBar } from './bar/WalletMessageTabBar';
import { getMarudoPreviewUrl } from './slots/marudoPreviewUrl';
import { renderWalletTabScene } from './WalletTabScene';

/**
 * With a null `href`, Expo Router takes a tab out of the bar and keeps its route.
 */
const HIDDEN = { href: null };

/** The main screens. Hidden ones have no place in the bar but can be opened by their path. */
export function WalletTabs({ hasStocks }: { hasStocks: boolean }) {
  const t = useT();
  const dockTabs = useDockWebviewTabs();
  const { pageBg } = useBrandTokens();
  return (
    <Tabs
      tabBar={(props) => <WalletMessageTabBar {...props} />}
      screenLayout={renderWalletTabScene}
      screenOptions={useInstantTabScreenOptions(pageBg)}
      detachInactiveScreens={false}
    >
      <Tabs.Screen name="home" options={tabOptions(t('tab.asset'), 'wallet-minimal')} />
      {Array.from({ length: DOCK_WEBVIEW_SLOT_COUNT }, (_, slot) => {
        // The number of slots is fixed, so the set of screens stays the same when the
        // configuration changes. With one configured tab, slot 0 shows it and the later slots stay
        // hidden.
        const tab = dockTabs[slot];
        const options = tab ? tabOptions(tab.title, resolveBottomTabIconName(tab)) : HIDDEN;
        // Key and name follow the slot and not the tab, so a new configuration gives the same
        // screen other options instead of mounting another one.
        return <Tabs.Screen key={`tab-slot-${slot}`} name={`tab-slot-${slot}`} options={options} />;
      })}
      <Tabs.Screen name="stocks" options={{ ...HIDDEN, lazy: !hasStocks }} />
      <Tabs.Screen name="tab-slot-3" options={HIDDEN} />
      <Tabs.Screen name="discover" options={tabOptions(t('tab.discover'), 'compass')} />
      <Tabs.Screen
        name="marudo-preview"
        options={
          getMarudoPreviewUrl() ? tabOptions(t('tab.marudoPreview'), 'arrow-left-right') : HIDDEN
        }
      />
      <Tabs.Screen name="config" options={tabOptions(t('tab.config'), 'user-round')} />
      <Tabs.Screen name="im" options={HIDDEN} />
    </Tabs>
  );
}

/**
 * Options for a tab that shows in the bar. They set no `href`, so the router gives the tab its
 * usual link.
 */
function tabOptions(title: string, iconName: string): BottomTabNavigationOptions {
  return {
    title,
    // `String` gives `BottomTabIcon` the plain string that its `color` prop asks for.
    tabBarIcon: ({ color, size }) => (
      <BottomTabIcon name={iconName} color={String(color)} size={size} />
    ),
  };
}
