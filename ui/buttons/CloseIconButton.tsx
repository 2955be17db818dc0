/*
 * Draws a round button with an X whose background and icon colour follow the tone. Size, place,
 * label and touch area have defaults that a caller can replace through props.
 */
import X from 'lucide-react-native/icons/x';
import { useT } from '../i18n/t';
import { useBrandTokens, useTextTokens } from '../theme/themeContext';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Pressable, type PressableProps } from '../toolkit/Pressable';

interface CloseIconButtonProps extends PressableProps {
  tone?: 'brand' | 'neutral';
  iconSize?: number;
}

/** Stands in the top right corner of its parent unless the caller's classes say otherwise. */
export function CloseIconButton(props: CloseIconButtonProps) {
  // className is taken out of the rest so that it joins the default classes and doesn't replace
  // them.
  const { tone = 'brand', iconSize = 16, className, ...rest } = props;
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  // The rest is spread after the label and hitSlop, so a caller's values win. The 28 of the button
  // and 8 on each side make a touch area of 44.
  return (
    <Pressable
      accessibilityLabel={t('common.close')}
      hitSlop={8}
      {...rest}
      className={cn(
        'absolute right-1 top-1 h-[28px] w-[28px] items-center justify-center rounded-full active:opacity-70',
        tone === 'brand' ? 'bg-brand-cancel-surface' : 'bg-brand-action-surface',
        className,
      )}
    >
      <Icon
        as={X}
        size={iconSize}
        color={tone === 'brand' ? brand.primaryBorder : text.secondary}
      />
    </Pressable>
  );
}
