/*
 * Draws a button filled with a left-to-right colour gradient, in three states. At rest it shows
 * the label and an optional icon over the gradient; while loading, a row with a spinner takes
 * their place; when disabled, the gradient gives way to a flat, pale surface. Loading wins over
 * disabled, and either one stops presses.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useT } from '../i18n/t';
import { useBrandTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { Spinner } from '../toolkit/Spinner';
import { ButtonLabel } from './ButtonLabel';
import type { AppButtonProps } from './buttonLook';

/**
 * Without gradientColors the two brand colours run from x 0 to x 1. The gradient fills the
 * Pressable absolutely and comes before the label, so the label stays on top; overflow-hidden
 * clips it to the button's corners.
 */
export function GradientLook(props: AppButtonProps) {
  const { text, onPress, disabled = false, loading = false, className, gradientColors } = props;
  const brand = useBrandTokens();
  // A button that is both disabled and loading is not flat: it keeps the gradient, since the
  // spinner is drawn in the colour meant for it.
  const isFlat = disabled && !loading;
  return (
    <Pressable
      testID={props.testID}
      accessibilityLabel={props.accessibilityLabel ?? text}
      accessibilityHint={props.accessibilityHint}
      aria-busy={loading}
      disabled={disabled || loading}
      onPress={() => onPress?.()}
      className={cn(
        'w-full justify-center overflow-hidden',
        isFlat ? 'bg-brand-disabled-surface/20' : 'active:opacity-90',
        loading && 'opacity-70',
        className,
      )}
    >
      {isFlat ? null : (
        <LinearGradient
          colors={gradientColors ?? [brand.gradientFrom, brand.gradientTo]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
      )}
      {loading ? (
        <LoadingRow text={props.loadingText} />
      ) : (
        <Box className="flex-row items-center justify-center gap-[8px] px-[20px] py-[4px]">
          <ButtonLabel
            text={text}
            className={isFlat ? 'text-brand-disabled-text/50' : 'text-brand-on-gradient'}
          />
          {props.gradientIcon ? (
            <Icon
              as={props.gradientIcon}
              size={20}
              color={isFlat ? brand.disabledText : brand.onGradient}
            />
          ) : null}
        </Box>
      )}
    </Pressable>
  );
}

/** The second, invisible spinner keeps the text in the middle. */
function LoadingRow({ text }: { text?: string }) {
  // Only a missing text falls back to the common message; an empty one is passed on as it is.
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box className="flex-row items-center px-[20px] py-[4px]">
      <Spinner size="small" color={brand.onGradient} />
      <Box className="flex-1">
        <ButtonLabel text={text ?? t('common.processing')} className="text-brand-on-gradient" />
      </Box>
      <Spinner size="small" color="transparent" />
    </Box>
  );
}
