/*
 * Draws one message as a card that can be pressed, with a dot while it is unread. The time is
 * formatted in the app's language, and both the visible line and the accessibility value leave it
 * out when there is none.
 */
import type { ClientMessage } from '@/api/wallet-core/clientMessages';
import { useLanguage } from '@/ui/i18n/t';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { HStack } from '@/ui/toolkit/HStack';
import { Pressable } from '@/ui/toolkit/Pressable';

interface MessageCardProps {
  message: ClientMessage;
  onPress: () => void;
}

export function MessageCard({ message, onPress }: MessageCardProps) {
  const { title, content, createdAt, read } = message;
  const { errorAccent } = useBrandTokens();
  const time = formatTime(createdAt, useLanguage());
  return (
    <SettingsPageCard>
      <Pressable
        accessibilityLabel={title}
        accessibilityValue={{ text: [content, time].filter(Boolean).join(', ') }}
        onPress={onPress}
        className="gap-[6px] p-[14px] active:opacity-70"
      >
        <HStack className="items-center gap-[8px]">
          {read ? null : (
            <Box
              testID="message-unread"
              className="h-[8px] w-[8px] rounded-full"
              style={{ backgroundColor: errorAccent }}
            />
          )}
          <Text className="min-w-0 flex-1 font-semibold text-fg-primary">{title}</Text>
        </HStack>
        <Text size="sm" className="text-fg-secondary">
          {content}
        </Text>
        {time ? (
          <Text size="xs" className="text-fg-muted">
            {time}
          </Text>
        ) : null}
      </Pressable>
    </SettingsPageCard>
  );
}

/**
 * Gives an empty string for a missing or unreadable date, which the card takes as a sign to draw
 * no time.
 */
function formatTime(createdAt: string | undefined, language: string): string {
  const time = new Date(createdAt ?? '');
  // An invalid date doesn't throw here but would be written out as `Invalid Date`, so it has to be
  // caught before formatting.
  if (Number.isNaN(time.getTime())) return '';
  return time.toLocaleString(language, { dateStyle: 'medium', timeStyle: 'short' });
}
