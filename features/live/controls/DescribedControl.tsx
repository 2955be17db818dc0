/*
 * Turns a control's id and the room's input into a ready button, with describeControl supplying
 * its looks and its action.
 */
import { useT } from '@/ui/i18n/t';
import { describeControl } from './describeControl';
import { LiveControlButton, type LiveControlButtonProps } from './LiveControlButton';
import type { LiveControlId, LiveControlInput } from './liveControlInput';
import { useAccentColor } from './useAccentColor';

interface DescribedControlProps extends Pick<LiveControlButtonProps, 'variant'> {
  id: LiveControlId;
  input: LiveControlInput;
  /** Runs before the control does what it does. */
  onBefore?: () => void;
}

export function DescribedControl({ id, input, variant, onBefore }: DescribedControlProps) {
  const t = useT();
  // Several labels become one text, as "A · B". A tile gets badge 0, so the count shows only in
  // the other variants.
  const control = describeControl(id, input);
  return (
    <LiveControlButton
      variant={variant}
      icon={control.icon}
      label={control.labels.map((key) => t(key)).join(' · ')}
      color={useAccentColor(control.accent)}
      badge={variant === 'tile' ? 0 : control.badge}
      loading={control.loading}
      disabled={control.disabled}
      onPress={() => {
        // Runs first, so a sheet that passes its own closing here starts to close before the
        // action opens anything.
        onBefore?.();
        control.onPress();
      }}
    />
  );
}
