/*
 * Shows an id as a pressable text and copies it on a press or a long press. The component handles
 * the look and useCopyUid the copying: it writes the trimmed id, then marks and announces it, asks
 * for clipboard access, or reports an error. Whether the check mark shows follows from comparing
 * the marked text with the id on screen.
 */
import '@/ui/i18n/messages/copyUid';
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { captureError } from '@/api/log/captureError';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { announce } from '@/platform/screen-reader/announce';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { useT } from '@/ui/i18n/t';
import { SETTINGS_MENU_TITLE_TEXT_STYLE } from '@/ui/page/settingsMenuMetrics';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { showToast } from '@/ui/toast/toasts';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useCopiedMark } from './useCopiedMark';
import { writeClipboardText } from './writeClipboardText';

interface NativeImCopyUidProps {
  /** Nothing is drawn without one. */
  uid: string;
  label?: string;
  /** "detail" is a settings row with the label at its start. */
  variant?: 'inline' | 'detail';
  /** As small as the text. */
  compact?: boolean;
}

/**
 * Extends the touch area of the compact form, whose minimum height is 18: with 8 above and 8 below
 * it comes to at least 34.
 */
const COMPACT_TOUCH = { top: 8, bottom: 8, left: 4, right: 4 };

/** A public id that a press copies. */
export function NativeImCopyUid(props: NativeImCopyUidProps) {
  const { uid, label = 'UID', variant = 'inline', compact = false } = props;
  const t = useT();
  const { isCopied, copy } = useCopyUid(uid);
  const fontScale = useFontScale();
  const { safetyAccent, textTertiary } = useBrandTokens();
  const { secondary } = useTextTokens();
  // Stands after the hooks, because React needs the same hooks in the same order on each render,
  // also when the id arrives later.
  if (uid === '') return null;
  const isDetail = variant === 'detail';
  // Only the detail icon grows with the font scale: at 1.3 it is 16 × 1.3 = 20.8, rounded to 21.
  const iconSize = isDetail ? Math.round(16 * fontScale) : compact ? 13 : 15;
  const iconColor = isDetail ? textTertiary : secondary;
  return (
    <Pressable
      accessibilityLabel={`${t('common.copy')} ${label}: ${uid}`}
      hitSlop={compact ? COMPACT_TOUCH : undefined}
      className={cn(
        'flex-row items-center active:opacity-70',
        compact ? 'min-h-[18px] gap-[4px] self-start' : 'min-h-[44px] gap-[8px]',
        isDetail && 'gap-[12px]',
      )}
      onPress={copy}
      onLongPress={copy}
    >
      {isDetail ? (
        <>
          <Text className="text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
            {label}
          </Text>
          <Text
            numberOfLines={1}
            className="min-w-0 flex-1 text-right text-fg-primary"
            style={SETTINGS_MENU_TITLE_TEXT_STYLE}
          >
            {uid}
          </Text>
        </>
      ) : (
        <Text numberOfLines={1} className="min-w-0 shrink text-fg-secondary" style={INLINE}>
          {`${label}: ${uid}`}
        </Text>
      )}
      <Icon
        as={isCopied ? Check : Copy}
        size={iconSize}
        color={isCopied ? safetyAccent : iconColor}
      />
    </Pressable>
  );
}

const INLINE = { fontSize: 12, lineHeight: 18 };

function useCopyUid(uid: string) {
  const t = useT();
  const { copiedText, markCopied } = useCopiedMark();

  // Logs the error under the name of the operation and tells the user with a toast. Failing to
  // open the settings shows the same message as failing to copy.
  const fail = (error: unknown, operation: string) => {
    captureError(error, { operation });
    showToast({ message: t('imProfile.copyUidFailed'), action: 'error' });
  };
  // Reached when the write ends without throwing but gives back something other than 'written'.
  const askForAccess = () =>
    showSystemAlert(
      t('imProfile.clipboardPermissionTitle'),
      t('imProfile.clipboardPermissionMessage'),
      [
        { text: t('common.cancel'), style: 'cancel' },
        {
          text: t('imProfile.clipboardPermissionSettings'),
          onPress: () => {
            openAppSettings().catch((error: unknown) =>
              fail(error, 'clipboard_permission_settings'),
            );
          },
        },
      ],
    );
  // Tests the trimmed id: one made of spaces passes the component's check for an empty id, but
  // copies nothing.
  const copy = async () => {
    const text = uid.trim();
    if (text === '') return;
    try {
      if ((await writeClipboardText(text)) === 'written') {
        // The mark keeps the id untrimmed, because isCopied compares it with uid: for ' 42 ' the
        // clipboard gets '42', and marking that would not match.
        markCopied(uid);
        // The check mark can only be seen, so a screen reader is told in words.
        announce(t('common.copied'));
        return;
      }
      askForAccess();
    } catch (error) {
      fail(error, 'native_im_copy_uid');
    }
    // A refused and a failed write both end here, and an earlier check mark is taken away so that
    // it can't pass for a success.
    markCopied(null);
  };
  // Comparing with the current id hides a mark that belongs to a former one.
  return { isCopied: copiedText === uid, copy: () => void copy() };
}
