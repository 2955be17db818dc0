/*
 * Shows a bar with an undo button while a private chat's removal can still be reversed, and
 * nothing at other times. The hook useNativeImPrivateRemovalUndo holds the state and does the
 * work; this component turns its pending, busy and error values into text, colour and a disabled
 * button. After a failed attempt the error takes the place of the offer, and the button can be
 * pressed again.
 */
import '@/ui/i18n/messages/messagingHome';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { hideToast } from '@/ui/toast/toasts';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useNativeImPrivateRemovalUndo } from './useNativeImPrivateRemovalUndo';

/** For as long as a deleted chat can come back. */
export function PrivateRemovalOffer() {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { pending, busy, error, undo } = useNativeImPrivateRemovalUndo();
  if (!pending) return null;
  return (
    <Box className="mx-[16px] my-[6px] min-h-[48px] flex-row items-center gap-[10px] rounded-[12px] bg-brand-action-surface pl-[14px]">
      <Text
        role="alert"
        size="sm"
        className="min-w-0 flex-1 py-[8px] text-fg-secondary"
        style={error ? { color: errorAccent } : undefined}
      >
        {error || t('social.privateRemovalOffer')}
      </Text>
      <Pressable
        aria-busy={busy}
        disabled={busy}
        className="min-h-[48px] min-w-[64px] items-center justify-center px-[14px] active:opacity-70"
        onPress={() => {
          // The one that says that the chat is gone.
          hideToast();
          // The promise can be dropped, because a failed request comes back through `error` and
          // not as a rejection.
          void undo();
        }}
      >
        {busy ? (
          <Spinner size="small" />
        ) : (
          <Text size="sm" className="font-semibold text-brand-accent">
            {t('social.privateRemovalUndo')}
          </Text>
        )}
      </Pressable>
    </Box>
  );
}
