/*
 * Wraps `Card` without padding and clips the content to the rounded corners, so that rows can
 * reach the card's edges. A caller's `style` comes last and overrides these values; `variant` can
 * be replaced as well.
 */
import type { ComponentProps } from 'react';
import { Card } from '@/ui/cards/Card';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { SETTINGS_MENU_CARD_RADIUS } from './settingsMenuMetrics';

/** The surface that the rows of a settings page lie on. */
export function SettingsPageCard({ style, ...props }: ComponentProps<typeof Card>) {
  const { actionSurface } = useBrandTokens();
  return (
    <Card
      variant="ghost"
      {...props}
      style={[
        {
          borderRadius: SETTINGS_MENU_CARD_RADIUS,
          overflow: 'hidden',
          padding: 0,
          backgroundColor: actionSurface,
        },
        style,
      ]}
    />
  );
}
