import type { ReactNode } from 'react';
import { cn } from '../toolkit/cn';
import type { IconGlyph } from '../toolkit/Icon';
import { type ButtonIntent, type ButtonVariant, resolveButtonLook } from './buttonLook';
import { GradientLook } from './GradientLook';
import { DangerLook, SurfaceLook, TextLook } from './plainLooks';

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

/** Grows with the text where the caller sets no height. */
const SIZE_CLASSES = { sm: 'min-h-[40px]', md: 'min-h-[50px]', lg: 'min-h-[56px]' };

const LOOKS = { gradient: GradientLook, surface: SurfaceLook, danger: DangerLook, text: TextLook };

export function AppButton(props: AppButtonProps) {
  const { variant = 'solid', intent = 'brand', size = 'md', className, ...rest } = props;
  const Look = LOOKS[resolveButtonLook(variant, intent)];
  const hasOwnHeight = /(^|\s)h-/.test(className ?? '');
  return (
    <Look
      {...rest}
      intent={intent}
      className={cn('rounded-[12px]', !hasOwnHeight && SIZE_CLASSES[size], className)}
    />
  );
}
