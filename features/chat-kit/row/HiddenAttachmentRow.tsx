/*
 * Shows a centred line of text where an attachment would have stood, with a long press as its one
 * action.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LONG_PRESS_MS } from '../media/message/mediaSizes';
import { noticeStyles } from './noticeStyles';

/** In the place of what somebody may not show the user yet. */
export function HiddenAttachmentRow({ onLongPress }: { onLongPress: () => void }) {
  // A tap does nothing here, as neither the exact time nor its toggle is passed to this row.
  const t = useT();
  const { muted } = useTextTokens();
  return (
    <Pressable
      accessibilityRole="text"
      delayLongPress={LONG_PRESS_MS}
      style={noticeStyles.row}
      onLongPress={onLongPress}
    >
      <Text style={[noticeStyles.text, { color: muted }]}>
        {t('social.privateAttachmentUnavailable')}
      </Text>
    </Pressable>
  );
}
