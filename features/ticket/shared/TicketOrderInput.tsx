/*
 * Draws a field for a price or a quantity between a minus and a plus button. It is fully
 * controlled: typed text goes to onChange, a step goes to onStep, and the parent works out the new
 * value and passes it back. The field name selects the unit, the keypad and the default texts;
 * compact moves the caption from above the field to inside it.
 */
import '@/ui/i18n/messages/ticketOrder';
import '@/ui/i18n/messages/ticketTrade';
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, type ViewStyle } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';

const MAX_LENGTH = 128;
const UNITS = { price: 'USDT', quantity: 'TICKET' } as const;
/**
 * The price pad offers a decimal separator, the quantity pad digits only. A keypad doesn't filter
 * what is pasted or typed on a hardware keyboard, so onChange may still deliver other text.
 */
const KEYPADS = { price: 'decimal-pad', quantity: 'number-pad' } as const;

interface TicketOrderInputProps {
  field: 'price' | 'quantity';
  value: string;
  onChange: (text: string) => void;
  /**
   * Only the direction is given; step size and limits are up to the parent.
   */
  onStep: (direction: -1 | 1) => void;
  label?: string;
  stepLabels?: { decrease: string; increase: string };
  /** Label and unit stand inside the field. */
  compact?: boolean;
}

/** A price or a quantity: typed, or changed step by step. */
export function TicketOrderInput(props: TicketOrderInputProps) {
  const { field, value, onChange, onStep, stepLabels, compact = false } = props;
  const t = useT();
  const scale = useFontScale();
  const label = props.label ?? t(`ticketTrade.${field}`);
  // Room for the caption that lies over the top of the compact field. It grows with the font scale
  // and is applied to the buttons as well, so that icons and figure stay on one line.
  const captionSpace = compact ? 14 * scale : 0;
  const stepStyle = { width: compact ? 32 : 48, paddingTop: captionSpace };
  // Heights have a floor and grow with large fonts: compact stays at 48 for scale 1, as 42 is
  // less, and becomes 63 at 1.5; the full size goes from 52 to 66. The compact caption ignores
  // touches, so taps reach the field and buttons below it, and it is hidden from screen readers
  // because the field already carries the label.
  return (
    <Box className="gap-[6px]">
      {compact ? null : (
        <Text className="text-[13px] leading-[18px] text-fg-secondary">{label}</Text>
      )}
      <Input
        className="items-stretch overflow-hidden"
        style={{ height: compact ? Math.max(48, 42 * scale) : Math.max(52, 44 * scale) }}
      >
        <StepButton
          icon={Minus}
          label={stepLabels?.decrease ?? t(`ticketOrder.decrease_${field}`)}
          style={stepStyle}
          onPress={() => onStep(-1)}
        />
        <InputField
          accessibilityLabel={label}
          value={value}
          onChangeText={onChange}
          placeholder={t(`ticketOrder.${field}Placeholder`)}
          keyboardType={KEYPADS[field]}
          returnKeyType="done"
          maxLength={MAX_LENGTH}
          autoCorrect={false}
          selectTextOnFocus
          className={cn('px-0 py-0', compact ? 'text-left' : 'text-center')}
          style={[styles.figure, { fontSize: compact ? 14 : 16, paddingTop: captionSpace }]}
        />
        <StepButton
          icon={Plus}
          label={stepLabels?.increase ?? t(`ticketOrder.increase_${field}`)}
          style={stepStyle}
          onPress={() => onStep(1)}
        />
        {compact ? (
          <Box
            aria-hidden
            className="absolute inset-x-[10px] top-[4px] flex-row justify-between gap-[4px]"
            pointerEvents="none"
          >
            <Caption className="shrink">{label}</Caption>
            <Caption>{UNITS[field]}</Caption>
          </Box>
        ) : null}
      </Input>
    </Box>
  );
}

/**
 * Each caption keeps to one line; only the label is allowed to shrink, so the unit stays whole.
 */
function Caption({ className, children }: { className?: string; children: string }) {
  return (
    <Text
      numberOfLines={1}
      className={cn('text-[10px] leading-[12px] text-fg-secondary', className)}
    >
      {children}
    </Text>
  );
}

interface StepButtonProps {
  icon: IconGlyph;
  label: string;
  style: ViewStyle;
  onPress: () => void;
}

/**
 * The icon says nothing to a screen reader, so the label must name both the direction and the
 * field.
 */
function StepButton({ icon, label, style, onPress }: StepButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={onPress}
      className="items-center justify-center active:opacity-60"
      style={style}
    >
      <Icon as={icon} size="sm" className="text-fg-secondary" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  figure: { fontWeight: '500', fontVariant: ['tabular-nums'] },
});
