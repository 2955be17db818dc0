/*
 * Shows a settings row with a group's picture and, for those who may manage it, lets a press
 * choose another. A press runs `pick` through `runAlone`: the image is picked, prepared and handed
 * to `onSave`, and a failure on the way is logged and told in a toast. The row stores no picture
 * itself; it shows the `portraitUri` it is given.
 */
import '@/ui/i18n/messages/groupSettings';
import '@/ui/i18n/messages/profilePictures';
import Camera from 'lucide-react-native/icons/camera';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { media } from '@/platform/media/media';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { useAppToast } from '@/ui/toast/useAppToast';
import { Icon } from '@/ui/toolkit/Icon';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import {
  ImProfileAvatarPreparationError,
  type PreparedAvatar,
  prepareImProfileAvatar,
} from '../../messaging-kit/prepareImProfileAvatar';

interface NativeImGroupAvatarRowProps {
  name: string;
  label?: string;
  portraitUri: string | undefined;
  canManage: boolean;
  busy: boolean;
  /**
   * The row waits for this but doesn't look at the result; only a rejection reaches its toast.
   */
  onSave: (avatar: PreparedAvatar) => Promise<unknown>;
}

/** The picture of a group or a topic; whoever may can choose another one. */
export function NativeImGroupAvatarRow(props: NativeImGroupAvatarRowProps) {
  const { name, portraitUri, canManage, busy, onSave } = props;
  const t = useT();
  const toast = useAppToast();
  // `isRunning` covers this row's own picking and saving, `busy` whatever the caller has under
  // way; either one disables the row for a manager.
  const { isRunning, runAlone } = useRunAlone();

  const pick = async () => {
    try {
      const picture = await media.pickSquareImage();
      // No picture means that there is nothing to prepare or save, and the row ends without a
      // message.
      if (picture) await onSave(await prepareImProfileAvatar(picture));
    } catch (error) {
      captureError(error, { operation: 'native_im_group_avatar_prepare' });
      // Only the code 'too-large' has a message of its own; any other failure is told as an
      // invalid picture.
      const isLarge =
        error instanceof ImProfileAvatarPreparationError && error.code === 'too-large';
      const message = t(isLarge ? 'imProfile.avatarTooLarge' : 'imProfile.avatarInvalid');
      toast.show({ message, action: 'warning' });
    }
  };
  // Without `canManage` there is no `onPress`, camera or chevron, and `disabled` stays false even
  // while `busy` is true.
  return (
    <ImSettingsRow
      label={props.label ?? t('social.groupAvatar')}
      disabled={canManage && (busy || isRunning)}
      onPress={canManage ? () => void runAlone(pick) : undefined}
    >
      <View style={styles.trailing}>
        <View>
          <ImAvatar kind="group" name={name} uri={portraitUri} size={40} />
          {canManage ? <CameraBadge /> : null}
        </View>
        {canManage ? <Chevron /> : null}
      </View>
    </ImSettingsRow>
  );
}

function CameraBadge() {
  const { primaryBorder, onGradient } = useBrandTokens();
  return (
    <View style={[styles.badge, { backgroundColor: primaryBorder }]}>
      <Icon as={Camera} size={10} color={onGradient} />
    </View>
  );
}

function Chevron() {
  const { muted } = useTextTokens();
  return <Icon as={ChevronRight} size={14} color={muted} />;
}

/**
 * The badge is placed against the view around the avatar and sticks out 4 beyond its lower right
 * corner. Its radius of 9 is half of 18, which makes it round; change them together.
 */
const styles = StyleSheet.create({
  trailing: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  badge: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
