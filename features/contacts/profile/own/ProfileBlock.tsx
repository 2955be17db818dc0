import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';

interface ProfileBlockProps {
  /** As the settings draw their groups; otherwise it is as wide as the page. */
  asCard: boolean;
  children: ReactNode;
}

/** Rows that belong together. */
export function ProfileBlock({ asCard, children }: ProfileBlockProps) {
  return asCard ? (
    <SettingsPageCard>{children}</SettingsPageCard>
  ) : (
    <View className="bg-brand-action-surface">{children}</View>
  );
}
