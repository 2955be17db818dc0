import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { RevealingScroller } from './RevealingScroller';
import { ShopAction } from './ShopAction';
import { shopStyles, shopTexts } from './shopStyles';

interface ShopShellProps {
  title: string;
  children: ReactNode;
  error?: string;
  busy: boolean;
  /** Names what else stands on top, so that the user sees it when it comes. */
  notice?: string;
  onRetry: () => void;
  /** Goes back one screen where left out. */
  onBack?: () => void;
}

/** The page around every section of the shop. It is dark in every theme. */
export function ShopShell(props: ShopShellProps) {
  const { title, children, error, notice, busy, onRetry, onBack = goBackOrHome } = props;
  const t = useT();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      {useNativeImSceneFocus() ? <StatusBar style="light" /> : null}
      <View style={[styles.header, { paddingTop: Math.max(top, MIN_TOP) }]}>
        <Pressable accessibilityLabel={t('common.back')} style={styles.back} onPress={onBack}>
          <Text style={GLYPH}>‹</Text>
        </Pressable>
        <Text accessibilityRole="header" numberOfLines={1} style={TITLE}>
          {title}
        </Text>
        <View style={styles.back}>
          {busy ? <Spinner size="small" color={socialShopTheme.gold} /> : null}
        </View>
      </View>
      <RevealingScroller
        title={title}
        notice={error ?? notice}
        bottomInset={0}
        contentStyle={[styles.content, { paddingBottom: getFloatingTabBarContentInset(bottom) }]}
      >
        {error ? (
          <View style={shopStyles.panel}>
            <Text accessibilityRole="alert" style={shopTexts.error}>
              {error}
            </Text>
            <ShopAction secondary text={t('common.retry')} disabled={busy} onPress={onRetry} />
          </View>
        ) : null}
        {children}
      </RevealingScroller>
    </View>
  );
}

const MIN_TOP = 12;
const GAP = 16;
const { page, primary } = socialShopTheme;
const GLYPH = { fontSize: 32, lineHeight: 36, color: primary };
const TITLE = {
  flex: 1,
  fontSize: 18,
  lineHeight: 26,
  fontWeight: '700',
  color: primary,
} as const;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: page },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, paddingBottom: 8 },
  back: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  content: { gap: GAP, paddingHorizontal: 16, paddingTop: 8 },
});
