/*
 * Lays out one entry of a mention list, with an icon beside two lines of text, as a single button.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';

interface MentionRowProps {
  icon: ReactNode;
  title: string;
  /**
   * Shortened in the middle, so that both ends of a long id stay legible.
   */
  detail: string;
  onPress: () => void;
}

export function MentionRow({ icon, title, detail, onPress }: MentionRowProps) {
  return (
    <Pressable
      accessibilityLabel={`@${title}`}
      className="min-h-[48px] flex-row items-center gap-[10px] px-[12px] py-[6px] active:opacity-70"
      onPress={onPress}
    >
      <View className="w-[32px] items-center">{icon}</View>
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1}>{title}</Text>
        <Text size="xs" numberOfLines={1} ellipsizeMode="middle" className="text-fg-muted">
          {detail}
        </Text>
      </View>
    </Pressable>
  );
}
