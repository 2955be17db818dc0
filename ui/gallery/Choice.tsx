/*
 * Shows text values as wrapping pills and reports the one pressed. It keeps no state, so the
 * highlighted border moves only when the parent passes the new value back.
 */
import { Text } from '../text/Text';
import { cn } from '../toolkit/cn';
import { HStack } from '../toolkit/HStack';
import { Pressable } from '../toolkit/Pressable';

interface ChoiceProps<Value extends string> {
  /**
   * The values must differ, since each one is also the key of its pill.
   */
  values: readonly Value[];
  value: Value;
  onChange: (value: Value) => void;
}

/**
 * Value is the union of the listed texts, so onChange needs no cast in the parent.
 */
export function Choice<Value extends string>({ values, value, onChange }: ChoiceProps<Value>) {
  return (
    <HStack className="flex-wrap gap-2">
      {values.map((option) => (
        <Pressable
          key={option}
          accessibilityLabel={option}
          onPress={() => onChange(option)}
          className={cn(
            'rounded-full border px-3 py-1',
            option === value ? 'border-brand-primary-border' : 'border-brand-safety-card-border',
          )}
        >
          <Text size="xs">{option}</Text>
        </Pressable>
      ))}
    </HStack>
  );
}
