/*
 * Draws the heading of a group of conversations, with their number at the right end where one is
 * given.
 */
import '@/ui/i18n/messages/messagingHome';
import { memo } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { imHomeStyles } from '../messaging-kit/imHomeStyles';

interface ImConversationSectionProps {
  title: string;
  /**
   * Neither a missing count nor 0 is drawn. The ternary with null matters: count && … would leave
   * a bare 0 outside a Text, which React Native rejects.
   */
  count?: number;
}

export const ImConversationSection = memo(function ImConversationSection({
  title,
  count,
}: ImConversationSectionProps) {
  const t = useT();
  return (
    <Box style={imHomeStyles.section}>
      <Text
        accessibilityRole="header"
        bold
        numberOfLines={1}
        className="text-fg-secondary"
        style={imHomeStyles.sectionTitle}
      >
        {title}
      </Text>
      {count ? (
        <Text size="sm" numberOfLines={1} className="ml-auto text-fg-muted">
          {t('social.conversationCount', { count })}
        </Text>
      ) : null}
    </Box>
  );
});
