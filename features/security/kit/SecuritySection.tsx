/*
 * Provides the card that groups content on the security pages, and its heading, which can also be
 * used alone. Without a title, or with an empty one, the card has no heading.
 */
import type { ReactNode } from 'react';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { Text } from '@/ui/text/Text';

/** A card that holds what belongs together. */
export function SecuritySection({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <SettingsPageCard style={{ padding: 16, gap: 12 }}>
      {title ? <SecurityHeading>{title}</SecurityHeading> : null}
      {children}
    </SettingsPageCard>
  );
}

export function SecurityHeading({ children }: { children: string }) {
  return (
    <Text accessibilityRole="header" className="font-semibold text-fg-primary">
      {children}
    </Text>
  );
}
