/*
 * Draws the icon of a call and one piece of text inside a message bubble. The wording is built
 * from the summary and the current user's id.
 */
import Phone from 'lucide-react-native/icons/phone';
import Video from 'lucide-react-native/icons/video';
import { View } from 'react-native';
import type { NativeImCallSummary } from '@/im/model/cards/callSummary';
import { nativeImCallSummaryText } from '@/im/model/conversationRow';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { imMessageLayoutStyles } from '../imMessageGeometry';

interface CallSummaryProps {
  summary: NativeImCallSummary;
  currentUserId: string;
  /**
   * Paints the icon and the text alike; the bubble passes its own text colour.
   */
  color: string;
}

/** What a call came to. */
export function CallSummary({ summary, currentUserId, color }: CallSummaryProps) {
  // Any media type other than 'video' gets the phone. The text may shrink, so a long one wraps
  // beside the icon.
  const t = useT();
  return (
    <View className="flex-row items-center gap-[6px]">
      <Icon as={summary.mediaType === 'video' ? Video : Phone} size={16} color={color} />
      <Text style={[imMessageLayoutStyles.messageText, { flexShrink: 1, color }]}>
        {nativeImCallSummaryText(summary, currentUserId, t)}
      </Text>
    </View>
  );
}
