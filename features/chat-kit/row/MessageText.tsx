import { nativeImCallSummaryText } from '@/im/model/conversationRow';
import { tokenizeNativeImMessageText } from '@/im/model/messageLinks';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface MessageTextProps {
  message: NativeImMessage;
  currentUserId: string;
  /** Left out where links are only text. */
  onOpenLink?: (url: string) => void;
}

export function MessageText({ message, currentUserId, onOpenLink }: MessageTextProps) {
  const t = useT();
  const { cancelText } = useBrandTokens();
  const { callSummary, text } = message;
  if (callSummary) {
    return <Text style={TEXT}>{nativeImCallSummaryText(callSummary, currentUserId, t)}</Text>;
  }
  if (!onOpenLink) return <Text style={TEXT}>{text}</Text>;
  let start = 0;
  return (
    <Text style={TEXT}>
      {tokenizeNativeImMessageText(text).map((token) => {
        const key = start;
        start += token.text.length;
        return token.kind === 'link' ? (
          <Text
            key={key}
            accessibilityRole="link"
            underline
            style={[TEXT, { color: cancelText }]}
            onPress={() => onOpenLink(token.text)}
          >
            {token.text}
          </Text>
        ) : (
          token.text
        );
      })}
    </Text>
  );
}

const TEXT = { fontSize: 14, lineHeight: 21 } as const;
