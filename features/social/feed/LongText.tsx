import { useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { Text } from '@/ui/text/Text';

const MAX_LINES = 20;
/** What certainly fits into so many lines. */
const MAX_LENGTH = 600;

interface LongTextProps {
  text: string;
  style: StyleProp<TextStyle>;
}

/** What somebody wrote: of a text that would fill the screen the beginning, and all of it after a press. */
export function LongText({ text, style }: LongTextProps) {
  const [isWhole, setWhole] = useState(false);
  const isShort = text.length <= MAX_LENGTH && text.split('\n').length <= MAX_LINES;
  if (isWhole || isShort) return <Text style={style}>{text}</Text>;
  return (
    <Text numberOfLines={MAX_LINES} style={style} onPress={() => setWhole(true)}>
      {text}
    </Text>
  );
}
