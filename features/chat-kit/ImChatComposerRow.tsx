/*
 * Sets its children side by side, centred in height, on the page's background with a thin line
 * above.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';

/** The foot of a chat: its field, and the buttons beside it. */
export function ImChatComposerRow({ children }: { children: ReactNode }) {
  const { pageBg, sheetBorder } = useBrandTokens();
  return (
    <View style={[styles.row, { backgroundColor: pageBg, borderTopColor: sheetBorder }]}>
      {children}
    </View>
  );
}

/**
 * Only fixed measures stand here; the colours depend on the theme and are added at render.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 7,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
