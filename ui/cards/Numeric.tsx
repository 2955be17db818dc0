import { StyleSheet } from 'react-native';
import { Text, type TextProps } from '../text/Text';
import { cn } from '../toolkit/cn';

const WEIGHT_CLASSES = {
  light: 'font-light',
  regular: 'font-normal',
  medium: 'font-medium',
  semibold: 'font-semibold',
  bold: 'font-bold',
} as const;

interface NumericProps
  extends Pick<
    TextProps,
    | 'className'
    | 'style'
    | 'numberOfLines'
    | 'ellipsizeMode'
    | 'adjustsFontSizeToFit'
    | 'minimumFontScale'
    | 'selectable'
    | 'testID'
  > {
  text: string;
  weight?: keyof typeof WEIGHT_CLASSES;
  /** Keeps the amount from people who look over the user's shoulder. */
  hidden?: boolean;
}

/** Every amount, price and fee: its digits are all of one width. */
export function Numeric(props: NumericProps) {
  const { text, weight = 'regular', hidden = false, className, style, ...rest } = props;
  return (
    <Text
      {...rest}
      className={cn('text-fg-primary', WEIGHT_CLASSES[weight], className)}
      style={[styles.digits, style]}
    >
      {hidden ? '****' : text}
    </Text>
  );
}

const styles = StyleSheet.create({ digits: { fontVariant: ['tabular-nums'] } });
