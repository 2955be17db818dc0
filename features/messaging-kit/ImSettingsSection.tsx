/*
 * Rounds off a group of rows and clips whatever would stick out at the corners.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

/** A card of settings rows. */
export function ImSettingsSection({ children }: { children: ReactNode }) {
  return (
    <View className="overflow-hidden rounded-[16px] bg-brand-action-surface px-[14px]">
      {children}
    </View>
  );
}
