import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';

/** What a message answers. */
export function ReplyQuote({ text, color }: { text: string; color: string }) {
  const { muted } = useTextTokens();
  return (
    <View className="mb-[4px] pl-[8px]" style={{ borderLeftWidth: 2, borderLeftColor: muted }}>
      <Text size="sm" numberOfLines={2} style={{ color }}>
        {text}
      </Text>
    </View>
  );
}
