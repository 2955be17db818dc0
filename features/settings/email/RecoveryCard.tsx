/*
 * Wraps its children in a settings card with the padding and gap of the recovery page.
 */
import type { ReactNode } from 'react';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';

export function RecoveryCard({ children }: { children: ReactNode }) {
  return <SettingsPageCard style={{ padding: 16, gap: 12 }}>{children}</SettingsPageCard>;
}
