/*
 * Draws one group as a row that can be chosen as the source of a live room. Whether the user can
 * host there governs the rest: such a row can be pressed and shows a check once chosen, while
 * another is dimmed, disabled and locked, with a line that says why. The row keeps no state and
 * leaves the choosing to `onPress`.
 */
import '@/ui/i18n/messages/liveCreation';
import Check from 'lucide-react-native/icons/check';
import Lock from 'lucide-react-native/icons/lock';
import { View } from 'react-native';
import { isLiveHostOf } from '@/im/model/live/liveCreation';
import type { LiveEligibility } from '@/im/model/live/liveEligibility';
import { isCount } from '@/im/requests/answers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import { recordText } from '../../../messaging-kit/recordText';
import { styles } from '../../details/liveSheetStyles';
import { useChoiceLook } from './LiveChoices';

interface NativeImLiveDirectoryGroupChoiceProps {
  group: ImGroupRecord;
  /**
   * Undefined while there is no answer for this group, be it still loading or failed.
   */
  eligibility: LiveEligibility | undefined;
  loading: boolean;
  active: boolean;
  /** Several groups can be chosen. */
  multiple?: boolean;
  onPress: () => void;
}

/** A group of the user's, for which they may go on air or not. */
export function NativeImLiveDirectoryGroupChoice(props: NativeImLiveDirectoryGroupChoiceProps) {
  const { group, eligibility, loading, active, multiple = false, onPress } = props;
  const t = useT();
  // Both must hold: the group's record calls the user its owner, and the eligibility confirms them
  // as host.
  const isHostable = group.role === 'owner' && isLiveHostOf(group.id, eligibility);
  // A group that is chosen but can't be hosted shows its lock and is announced as unchecked.
  const isChecked = active && isHostable;
  const look = useChoiceLook(isChecked);
  const name = recordText(group, 'name');
  // Used when the eligibility brings no count. With 12 there and 10 here the row says 12; without
  // either it says 0.
  const known = isCount(group.memberCount) ? group.memberCount : 0;
  // Shown only on a locked row. An answer goes before `loading`, so a group already refused keeps
  // its reason while others load.
  const obstacleKey = eligibility
    ? 'social.liveUpgradeGroupUnavailable'
    : loading
      ? 'social.liveEligibilityLoading'
      : 'social.liveUpgradeGroupCheckFailed';
  const icon = isHostable ? Check : Lock;
  return (
    <Pressable
      role={multiple ? 'checkbox' : 'radio'}
      accessibilityLabel={name}
      aria-checked={isChecked}
      disabled={!isHostable}
      className="active:opacity-70"
      style={[styles.typeChoice, look.frame, { opacity: isHostable ? 1 : 0.6 }]}
      onPress={onPress}
    >
      <ImAvatar kind="group" name={name} uri={recordText(group, 'portraitUri')} size={40} />
      <View style={styles.choiceCopy}>
        <Text numberOfLines={2} style={styles.choiceTitle}>
          {name}
        </Text>
        <Text style={[styles.choiceSubtitle, { color: look.muted }]}>
          {t('social.liveUpgradeGroupMembers', { count: eligibility?.group?.memberCount ?? known })}
        </Text>
        {isHostable ? null : (
          <Text style={[styles.choiceSubtitle, { color: look.muted }]}>{t(obstacleKey)}</Text>
        )}
      </View>
      {isChecked || !isHostable ? <Icon as={icon} size={18} color={look.color} /> : null}
    </Pressable>
  );
}
