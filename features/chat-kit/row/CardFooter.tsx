import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';

interface CardFooterProps {
  text: string;
  color?: string;
}

/** The last line of a card: what it is, or what a press does. */
export function CardFooter({ text, color }: CardFooterProps) {
  const { sheetBorder } = useBrandTokens();
  const { muted } = useTextTokens();
  return (
    <View className="pt-[6px]" style={[styles.rule, { borderTopColor: sheetBorder }]}>
      <Text size="xs" style={{ color: color ?? muted }}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ rule: { borderTopWidth: StyleSheet.hairlineWidth } });
