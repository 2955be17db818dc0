/*
 * Puts a notice under what is left of an old medium and, where the message still has a page
 * cursor, a button to read that page again. The button hands the work to the session and doesn't
 * wait for it; a medium that comes back arrives here as new props.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';

interface LegacyMediaNoticeProps {
  /**
   * Its `legacyMediaPageCursor` decides about the button: without one there is no page to read
   * again.
   */
  message: NativeImMessage;
  notice: string;
  maxWidth: number;
  /** What is left of the medium. */
  children: ReactNode;
}

/** What the older history lost. Its page may be read again: sometimes that brings the medium back. */
export function LegacyMediaNotice({ message, notice, maxWidth, children }: LegacyMediaNoticeProps) {
  const t = useT();
  const { secondary } = useTextTokens();
  const retryLegacyMedia = useNativeImSelector((state) => state.retryLegacyMedia);
  // These three tell the session which message is meant; the cursor itself isn't passed along.
  const { conversationKind, targetId, id } = message;
  return (
    <View style={{ maxWidth, gap: 4 }}>
      {children}
      <Text style={{ fontSize: 12, lineHeight: 18, color: secondary }}>{notice}</Text>
      {message.legacyMediaPageCursor ? (
        <AppButton
          variant="ghost"
          intent="neutral"
          size="sm"
          text={t('common.retry')}
          onPress={() => void retryLegacyMedia(conversationKind, targetId, id)}
        />
      ) : null}
    </View>
  );
}
