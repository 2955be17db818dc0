/*
 * Builds a text field from two parts that meet in a context. `Input` draws the border and keeps
 * the focus state; `InputField` reports its focus there and reads from it whether it is disabled.
 * The field also brings the theme colours, the font preferences and the decimal comma to the
 * platform's `TextInput`.
 */
import { createContext, type ReactNode, type Ref, use, useState } from 'react';
import { type StyleProp, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';
import { useFontScale, useFontSizeOffset, useFontWeightPreference } from '../text/fontContexts';
import { scaledTextStyle } from '../text/scaledTextStyle';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '../theme/themeContext';
import { cn } from './cn';

/** The look of an `Input` inside a dialog. */
export const INPUT_MODAL_CLASS = 'w-full rounded-[14px] bg-brand-safety-card-surface';

interface InputFrame {
  isDisabled: boolean;
  setFocused: (focused: boolean) => void;
}

/**
 * The default lets an `InputField` stand without an `Input`: it is enabled, and its focus reports
 * go nowhere.
 */
const InputContext = createContext<InputFrame>({ isDisabled: false, setFocused: () => {} });

interface InputProps {
  children: ReactNode;
  isDisabled?: boolean;
  className?: string;
  style?: StyleProp<ViewStyle>;
}

/** The frame of a text field; holds an `InputField` and whatever stands beside it. */
export function Input({ children, isDisabled = false, className, style }: InputProps) {
  const [focused, setFocused] = useState(false);
  return (
    <InputContext value={{ isDisabled, setFocused }}>
      <View
        style={style}
        className={cn(
          'min-h-[48px] flex-row items-center rounded-[12px] border bg-brand-action-surface',
          focused ? 'border-brand-primary-border' : 'border-brand-safety-card-border',
          isDisabled && 'opacity-60',
          className,
        )}
      >
        {children}
      </View>
    </InputContext>
  );
}

interface InputFieldProps extends TextInputProps {
  ref?: Ref<TextInput>;
}

export function InputField(props: InputFieldProps) {
  const { className, style, onChangeText, onFocus, onBlur, editable = true, ...rest } = props;
  const frame = use(InputContext);
  const brand = useBrandTokens();
  const text = useTextTokens();
  const mode = useThemeTokenMode();
  const preferences = {
    scale: useFontScale(),
    offset: useFontSizeOffset(),
    weight: useFontWeightPreference(),
  };
  // 16 stands first in the array, as the base that a font size in the caller's `style` replaces.
  const look = { className, style: [{ fontSize: 16 }, style] };
  // The place of `rest` matters. Props before it are defaults that a caller may replace; those
  // after it hold whatever the caller passes. So a disabled frame wins over `editable`, and the
  // platform's font scaling stays off, as `scaledTextStyle` is given the scale instead.
  return (
    <TextInput
      placeholderTextColor={text.muted}
      selectionColor={brand.primaryBorder}
      cursorColor={brand.primaryBorder}
      keyboardAppearance={mode}
      {...rest}
      allowFontScaling={false}
      editable={editable && !frame.isDisabled}
      className={cn('min-w-0 flex-1 self-stretch px-3 text-fg-primary web:outline-none', className)}
      style={[style, scaledTextStyle(look, preferences)]}
      onChangeText={
        onChangeText &&
        ((typed) =>
          onChangeText(rest.keyboardType === 'decimal-pad' ? toDecimalPoint(typed) : typed))
      }
      onFocus={(event) => {
        // The caller's handler was taken out of `rest`, so it is lost unless it is called here
        // after the frame has been told.
        frame.setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        frame.setFocused(false);
        onBlur?.(event);
      }}
    />
  );
}

/** Some keyboards have only a comma for decimals; beside a point it groups digits. */
const toDecimalPoint = (typed: string) => (typed.includes('.') ? typed : typed.replace(',', '.'));
