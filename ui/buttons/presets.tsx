/*
 * Wraps AppButton in three ready-made buttons with fewer props, renaming some and fixing the
 * variant for two of them.
 */
import type { IconGlyph } from '../toolkit/Icon';
import { AppButton } from './AppButton';
import type { AppButtonProps } from './buttonLook';

interface PrimaryButtonProps extends Pick<AppButtonProps, 'onPress' | 'text' | 'className'> {
  isDisabled?: boolean;
  isLoading?: boolean;
}

/**
 * No variant or intent is passed, so AppButton's own defaults choose the look.
 */
export function PrimaryButton({ isDisabled, isLoading, ...props }: PrimaryButtonProps) {
  return <AppButton {...props} disabled={isDisabled} loading={isLoading} />;
}

interface SecondaryButtonProps
  extends Pick<AppButtonProps, 'onPress' | 'text' | 'className' | 'disabled'> {
  size?: 'xs' | 'sm' | 'md' | 'lg';
}

/**
 * AppButton has no 'xs', so that size is drawn as 'sm'; the other sizes pass unchanged.
 */
export function SecondaryButton({ size = 'md', ...props }: SecondaryButtonProps) {
  return <AppButton {...props} variant="outline" size={size === 'xs' ? 'sm' : size} />;
}

interface GradientButtonProps
  extends Pick<AppButtonProps, 'onPress' | 'text' | 'className' | 'loadingText' | 'disabled'> {
  icon?: IconGlyph;
  colors?: AppButtonProps['gradientColors'];
  isLoading?: boolean;
}

/**
 * The variant is set after the spread, and 'gradient' resolves to the gradient look whatever the
 * intent.
 */
export function GradientButton({ icon, colors, isLoading, ...props }: GradientButtonProps) {
  return (
    <AppButton
      {...props}
      variant="gradient"
      gradientColors={colors}
      gradientIcon={icon}
      loading={isLoading}
    />
  );
}
