import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface NativeImChatSearchMessageRowProps {
  /** At which the chat was opened. */
  highlighted: boolean;
  /** The time above the row; empty for none. */
  separator: string;
  /** The row at the end of the list. */
  last?: boolean;
  children: ReactNode;
}

const TAIL_SPACE = 12;

/** What stands around each row of a chat. */
export function NativeImChatSearchMessageRow(props: NativeImChatSearchMessageRowProps) {
  const { highlighted, separator, last = false, children } = props;
  const { optionRecommendedSurface } = useBrandTokens();
  return (
    <View
      style={{
        backgroundColor: highlighted ? optionRecommendedSurface : undefined,
        paddingBottom: last ? TAIL_SPACE : 0,
      }}
    >
      {separator ? (
        <Text className="text-center text-fg-muted" style={{ fontSize: 10 }}>
          {separator}
        </Text>
      ) : null}
      {children}
    </View>
  );
}
