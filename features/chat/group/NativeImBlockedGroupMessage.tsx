import '@/ui/i18n/messages/messagingChat';
import { type ReactNode, useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImBlockedGroupMessageProps {
  /** Whether the user has blocked who wrote it. */
  blocked: boolean;
  system: boolean;
  messageId: string;
  children: ReactNode;
}

/** Folds a message of somebody whom the user has blocked, until they tap it. */
export function NativeImBlockedGroupMessage(props: NativeImBlockedGroupMessageProps) {
  const { blocked, system, messageId, children } = props;
  const t = useT();
  const { muted } = useTextTokens();
  // A list uses a row again for another message.
  const [revealedId, setRevealedId] = useState('');
  if (!blocked || system || revealedId === messageId) return children;
  const label = t('social.privateBlockedGroupReveal');
  return (
    <Pressable
      accessibilityLabel={label}
      className="items-center justify-center self-center active:opacity-70"
      style={{ maxWidth: '90%', minHeight: MIN_TOUCH_TARGET_SIZE }}
      onPress={() => setRevealedId(messageId)}
    >
      <Text style={{ color: muted, fontSize: 12, lineHeight: 18, textAlign: 'center' }}>
        {label}
      </Text>
    </Pressable>
  );
}
