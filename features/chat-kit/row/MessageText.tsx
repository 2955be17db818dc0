/*
 * Draws a message's text, as one plain piece where links are off, or else cut into tokens with the
 * links made pressable.
 */
import { shownMessageText } from '@/im/model/attachmentText';
import { tokenizeNativeImMessageText } from '@/im/model/messageLinks';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { imMessageLayoutStyles } from '../imMessageGeometry';

interface MessageTextProps {
  message: NativeImMessage;
  color: string;
  /** Left out where links are only text. */
  onOpenLink?: (url: string) => void;
}

/** Nobody presses so many, and a text may hold thousands: each is drawn on its own. */
const MAX_LINKS = 50;

export function MessageText({ message, color, onOpenLink }: MessageTextProps) {
  const t = useT();
  const text = shownMessageText(message, t);
  // Set on the links too, so they keep the text's size and colour.
  const style = [imMessageLayoutStyles.messageText, { color }];
  if (!onOpenLink) return <Text style={style}>{text}</Text>;
  const parts = [];
  let end = 0;
  let links = 0;
  for (const token of tokenizeNativeImMessageText(text)) {
    // Checked before end moves on, so the token after the fiftieth link, and all that follows it,
    // still comes out as plain text through the slice below.
    if (links === MAX_LINKS) break;
    // The offset in the text serves as the link's key. Tokens of 3, 11 and 4 characters with a
    // link in the middle give it key 3, and end finishes at 18.
    const start = end;
    end += token.text.length;
    if (token.kind === 'text') {
      parts.push(token.text);
      continue;
    }
    links += 1;
    parts.push(
      <Text
        key={start}
        accessibilityRole="link"
        underline
        style={style}
        onPress={() => onOpenLink(token.text)}
      >
        {token.text}
      </Text>,
    );
  }
  return (
    <Text style={style}>
      {parts}
      {text.slice(end)}
    </Text>
  );
}
