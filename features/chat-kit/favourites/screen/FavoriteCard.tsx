import type { ReactNode } from 'react';
import { View } from 'react-native';

/** One thing that was kept, on the favourites' own page. */
export function FavoriteCard({ children }: { children: ReactNode }) {
  return (
    <View className="gap-[10px] rounded-[14px] border border-brand-safety-card-border bg-brand-safety-card-surface p-[12px]">
      {children}
    </View>
  );
}
