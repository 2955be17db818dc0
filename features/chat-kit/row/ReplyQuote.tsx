/*
 * Draws the quoted text above a reply, cut after two lines, with a bar at its left.
 */
import { View } from 'react-native';
import { translateAttachmentText } from '@/im/model/attachmentText';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';

/** What a message answers. */
export function ReplyQuote({ text, color }: { text: string; color: string }) {
  // The bar is muted on either side, while the text takes the quote colour that the bubble passes.
  const t = useT();
  const { muted } = useTextTokens();
  return (
    <View className="mb-[4px] pl-[8px]" style={{ borderLeftWidth: 2, borderLeftColor: muted }}>
      <Text size="sm" numberOfLines={2} style={{ color }}>
        {translateAttachmentText(text, t)}
      </Text>
    </View>
  );
}
