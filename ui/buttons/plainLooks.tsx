/*
 * Draws the buttons that have a plain surface instead of a gradient. Three looks pick the colours
 * and decide when a press is blocked, then hand the caller's props whole to one shared frame,
 * which draws the Pressable, the label and the icons. While loading, the frame adds a spinner
 * before the label and leaves the rest in place.
 */
import { rgbaFromHex } from '../theme/rgb';
import { useBrandTokens, useThemeTokenMode } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Pressable, type PressableProps } from '../toolkit/Pressable';
import { ButtonLabel } from './ButtonLabel';
import type { AppButtonProps, ButtonIntent } from './buttonLook';
import { LoadingIcon } from './LoadingIcon';

type LookProps = AppButtonProps & { intent: ButtonIntent };

export function SurfaceLook(props: LookProps) {
  const brand = useBrandTokens();
  const mode = useThemeTokenMode();
  // The highlight gets an opacity of 0.22 in light mode and 0.32 otherwise; a colour worked out at
  // run time goes in as a style, not as a class.
  const borderColor = rgbaFromHex(brand.accentHighlight, mode === 'light' ? 0.22 : 0.32);
  return (
    <LookFrame
      button={props}
      isBlocked={props.disabled || props.loading}
      labelClassName="text-brand-cancel-text"
      loadingColor={brand.cancelText}
      className="border bg-brand-cancel-surface active:opacity-80"
      style={{ borderColor }}
    />
  );
}

/** Stays pressable while loading. */
export function DangerLook(props: LookProps) {
  // Only disabled blocks here, so onPress can run again while loading and the button is not
  // dimmed; the spinner alone shows the work.
  const brand = useBrandTokens();
  return (
    <LookFrame
      button={props}
      isBlocked={props.disabled}
      labelClassName="text-brand-on-gradient"
      loadingColor={brand.onGradient}
      className="bg-error-500 hover:opacity-95 active:opacity-90"
    />
  );
}

export function TextLook(props: LookProps) {
  const brand = useBrandTokens();
  // The intent changes only the colours of the label and the spinner: error colours for danger,
  // the cancel colour for the others.
  const isDanger = props.intent === 'danger';
  return (
    <LookFrame
      button={props}
      isBlocked={props.disabled || props.loading}
      labelClassName={isDanger ? 'text-error-500' : 'text-brand-cancel-text'}
      loadingColor={isDanger ? brand.errorAccent : brand.cancelText}
      className="bg-transparent active:bg-white/10"
    />
  );
}

interface LookFrameProps {
  button: AppButtonProps;
  /**
   * Stops presses and dims the button to 60%; left out, it counts as false.
   */
  isBlocked?: boolean;
  labelClassName: string;
  loadingColor: string;
  className: string;
  style?: PressableProps['style'];
}

function LookFrame(props: LookFrameProps) {
  // The caller's className comes after the look's, and the press handler is wrapped so that
  // onPress gets no event.
  const { button, isBlocked = false, labelClassName, loadingColor, className, style } = props;
  return (
    <Pressable
      testID={button.testID}
      accessibilityLabel={button.accessibilityLabel ?? button.text}
      aria-busy={button.loading === true}
      disabled={isBlocked}
      onPress={() => button.onPress?.()}
      style={style}
      className={cn('justify-center', className, isBlocked && 'opacity-60', button.className)}
    >
      <Box className="flex-row items-center justify-center gap-[8px] px-[16px] py-[4px]">
        {button.loading ? <LoadingIcon size={20} color={loadingColor} /> : null}
        {button.leadingIcon}
        <ButtonLabel text={button.text} className={labelClassName} />
        {button.trailingIcon}
      </Box>
    </Pressable>
  );
}
