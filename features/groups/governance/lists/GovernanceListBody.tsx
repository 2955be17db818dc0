/*
 * Puts a governance list's content in a ScrollView, with bottom padding worked out from the safe
 * area's inset.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { styles } from '../../../chat-kit/governanceStyles';

/** Its end stays clear of the tab bar. */
export function GovernanceListBody({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  // Set after styles.page, so it wins over a paddingBottom there.
  const paddingBottom = getFloatingTabBarContentInset(bottom);
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom }]}>{children}</ScrollView>
  );
}
