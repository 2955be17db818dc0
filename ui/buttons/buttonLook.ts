import type { ReactNode } from 'react';
import type { IconGlyph } from '@/ui/toolkit/Icon';

export interface AppButtonProps {
  text?: string;
  onPress?: () => void;
  variant?: ButtonVariant;
  intent?: ButtonIntent;
  size?: 'sm' | 'md' | 'lg';
  disabled?: boolean;
  loading?: boolean;
  /** Drawn beside the label; not in the gradient look. */
  leadingIcon?: ReactNode;
  trailingIcon?: ReactNode;
  /** Applied last: replaces the look's height, radius and width. */
  className?: string;
  gradientColors?: readonly [string, string, ...string[]];
  /** Gradient look only: stands in for the label while loading. */
  loadingText?: string;
  /** Gradient look only: drawn after the label. */
  gradientIcon?: IconGlyph;
  /** Gradient look only. */
  accessibilityHint?: string;
  accessibilityLabel?: string;
  testID?: string;
}
export type ButtonVariant = 'solid' | 'outline' | 'gradient' | 'ghost';
export type ButtonIntent = 'brand' | 'neutral' | 'danger';
type ButtonLook = 'gradient' | 'surface' | 'danger' | 'text';

export function resolveButtonLook(variant: ButtonVariant, intent: ButtonIntent): ButtonLook {
  if (variant === 'gradient' || (variant === 'solid' && intent === 'brand')) return 'gradient';
  if (variant === 'outline' && intent === 'brand') return 'surface';
  if (variant === 'solid') return intent === 'danger' ? 'danger' : 'surface';
  return 'text';
}
