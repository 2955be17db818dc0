/*
 * Shows a group's pinned message as a banner, with a button at its end to remove the pin or to
 * read it again. `GroupPinController` is the contract with the owner of the pin, which does the
 * requests and keeps their outcome; the banner reads its fields and calls its two methods. A press
 * on the text goes to the group's route with the place of the message as parameters.
 */
import '@/ui/i18n/messages/groupBanners';
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/messagingEntry';
import { router } from 'expo-router';
import Pin from 'lucide-react-native/icons/pin';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import X from 'lucide-react-native/icons/x';
import { View } from 'react-native';
import { translateAttachmentText } from '@/im/model/attachmentText';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImGroupPinRecord } from '@/im/requests/groups/groupPin';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { bannerStyles } from './banners/Banner';

export interface GroupPinController {
  readonly groupId: string;
  readonly pin: ImGroupPinRecord | null;
  /** The pinned message, where it is loaded. */
  readonly source: NativeImMessage | undefined;
  /**
   * Holds back the removal only; reading again stays possible.
   */
  readonly busy: boolean;
  readonly canManage: boolean;
  /** The pin couldn't be read. */
  readonly error: boolean;
  /** Why the last change failed. */
  readonly errorMessage: string | null;
  readonly refresh: () => Promise<void>;
  /**
   * May reject. The banner drops the rejection, so the reason has to reach the user through
   * `errorMessage`.
   */
  readonly remove: () => Promise<void>;
}

/** The message that is pinned in a group. A press opens the chat at it. */
export function NativeImGroupPinBanner({ controller }: { controller: GroupPinController }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { secondary, muted } = useTextTokens();
  const { groupId, pin, source, busy, canManage, error, errorMessage } = controller;
  // Without a pin there is no banner at all, so a failed read shows its retry button only beside a
  // pin that is already known.
  if (!groupId || !pin) return null;
  const view = t('social.groupPinView');
  // A recalled message is called unavailable even if its text is still there. One that isn't
  // loaded, or has no text, is shown with the general label for viewing it.
  const text = source?.recalled ? t('social.groupPinUnavailable') : source?.text || view;
  // Taken from the pin and not from `source`, so that the press works for a message that isn't
  // loaded. The time is made a string because it travels as a route parameter.
  const params = {
    groupId: pin.groupId,
    messageId: pin.messageUId,
    messageSentTime: String(pin.sentTime),
  };
  // The buttons stand beside the pressable text and not inside it, so pressing one doesn't open
  // the message too. There is one at most: while `error` is set, the retry takes the place of the
  // removal.
  return (
    <View className="flex-row items-center gap-[8px] bg-brand-cancel-surface pl-[16px]">
      <Icon as={Pin} size={16} color={secondary} />
      <Pressable
        accessibilityLabel={view}
        className="min-w-0 flex-1 justify-center py-[6px] active:opacity-70"
        style={bannerStyles.line}
        onPress={() => router.push({ pathname: '/im/groups/[groupId]', params })}
      >
        <Text style={[bannerStyles.small, { color: muted }]}>{t('social.groupPinTitle')}</Text>
        <Text numberOfLines={2} style={bannerStyles.text}>
          {translateAttachmentText(text, t)}
        </Text>
        {errorMessage ? (
          <Text
            accessibilityLiveRegion="polite"
            style={[bannerStyles.small, { color: errorAccent }]}
          >
            {errorMessage}
          </Text>
        ) : null}
      </Pressable>
      {error ? (
        <EndAction
          icon={RefreshCw}
          label={t('social.retry')}
          onPress={() => void controller.refresh()}
        />
      ) : null}
      {canManage && !error ? (
        <EndAction
          icon={X}
          label={t('social.groupPinRemove')}
          disabled={busy}
          // The controller tells why it failed.
          onPress={() => void controller.remove().catch(() => undefined)}
        />
      ) : null}
    </View>
  );
}

interface EndActionProps {
  icon: IconGlyph;
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The icon measures 16, but the pressable area is kept at `MIN_TOUCH_TARGET_SIZE` both ways.
 * `label` is needed for screen readers, as no text is visible.
 */
function EndAction({ icon, label, disabled = false, onPress }: EndActionProps) {
  const { muted } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      className="items-center justify-center active:opacity-70"
      style={{ width: MIN_TOUCH_TARGET_SIZE, minHeight: MIN_TOUCH_TARGET_SIZE }}
      onPress={onPress}
    >
      <Icon as={icon} size={16} color={muted} />
    </Pressable>
  );
}
