/*
 * Shows that a host invites the user to speak, with one button to decline and one to accept. It
 * has no state and doesn't hide itself: the owner removes it after an answer.
 */
import '@/ui/i18n/messages/liveSheets';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';

interface NativeImLiveInvitationNoticeProps {
  /**
   * Locks both buttons, so an answer under way can't be followed by the opposite one.
   */
  busy: boolean;
  onAccept: () => void;
  onDecline: () => void;
}

/** A host would like to hear the user. */
export function NativeImLiveInvitationNotice(props: NativeImLiveInvitationNoticeProps) {
  const { busy, onAccept, onDecline } = props;
  const t = useT();
  // On Android the polite region has the screen reader announce the notice after its current
  // sentence, without moving the focus.
  return (
    <View
      accessibilityLiveRegion="polite"
      className="gap-[10px] rounded-[14px] bg-brand-action-surface p-[12px]"
    >
      <Text>{t('social.liveInviteReceived')}</Text>
      <View className="flex-row gap-[10px]">
        <View className="flex-1">
          <AppButton
            size="sm"
            variant="outline"
            text={t('social.liveInviteDecline')}
            disabled={busy}
            onPress={onDecline}
          />
        </View>
        <View className="flex-1">
          <AppButton
            size="sm"
            text={t('social.liveInviteAccept')}
            disabled={busy}
            onPress={onAccept}
          />
        </View>
      </View>
    </View>
  );
}
