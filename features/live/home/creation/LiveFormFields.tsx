/*
 * Draws three parts of the form for a new live room: sound or video, whose room it is, and who may
 * see it. None of them keeps state of its own. Each marks the active choice from the values handed
 * in and reports a press, either through `onChange` or straight to the `creation` object, so a
 * press shows only once the parent renders again with a changed form. The parts depend on each
 * other through that form: the room type decides which visibilities are offered, and the
 * visibility changes the subtitle of the personal type.
 */
import '@/ui/i18n/messages/liveCategories';
import '@/ui/i18n/messages/liveCreation';
import '@/ui/i18n/messages/messageCards';
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Globe from 'lucide-react-native/icons/globe';
import Mic from 'lucide-react-native/icons/mic';
import Radio from 'lucide-react-native/icons/radio';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import { View } from 'react-native';
import type { LiveBroadcastMode, LiveVisibility } from '@/im/model/live/liveCreation';
import type { LiveCapabilities } from '@/im/model/live/liveEligibility';
import type { LiveCreation } from '@/im/session/live/liveCreation';
import type { LiveCreationFacts, LiveCreationForm } from '@/im/session/live/liveCreationForm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { styles } from '../../details/liveSheetStyles';
import { LiveCreateChoice, LiveModeChoice, LiveVisibilityChoice } from './LiveChoices';
import { NativeImLiveDirectoryGroupChoice } from './NativeImLiveDirectoryGroupChoice';

interface LiveModeFieldProps {
  value: LiveBroadcastMode;
  onChange: (mode: LiveBroadcastMode) => void;
}

/**
 * Each choice compares itself with `value`, so exactly one of the two is active. Pressing the
 * active one reports the same mode again.
 */
export function LiveModeField({ value, onChange }: LiveModeFieldProps) {
  const t = useT();
  return (
    <View role="radiogroup" style={styles.field}>
      <Text style={styles.label}>{t('social.liveBroadcastModeLabel')}</Text>
      <View style={styles.modeRow}>
        <LiveModeChoice
          icon={Mic}
          title={t('social.liveAudioMode')}
          subtitle={t('social.liveAudioModeHint')}
          active={value === 'audio'}
          onPress={() => onChange('audio')}
        />
        <LiveModeChoice
          icon={Video}
          title={t('social.liveVideoMode')}
          subtitle={t('social.liveVideoModeHint')}
          active={value === 'video'}
          onPress={() => onChange('video')}
        />
      </View>
    </View>
  );
}

interface LiveTypeFieldProps {
  /**
   * Takes the presses: `chooseType` for official and personal rooms, `toggleGroup` for a group.
   */
  creation: LiveCreation;
  form: LiveCreationForm;
  /**
   * Handed back whole to `toggleGroup`, so that a press is judged by the same facts that this
   * render shows.
   */
  facts: LiveCreationFacts;
}

/** Whose room it will be: the user's own, or one of their groups'. */
export function LiveTypeField({ creation, form, facts }: LiveTypeFieldProps) {
  const t = useT();
  // A group row needs both the type 'group' and its id in `sourceGroupIds`. Ids that are still in
  // the form under another type therefore mark no row.
  const { roomType, visibility, sourceGroupIds } = form;
  const { groups, eligibility } = facts;
  // Read from the personal record, not from the groups. While that record is missing this is
  // false, so the rows count as radios. Here it only changes the second hint and the role of the
  // rows; a press goes through `toggleGroup` either way.
  const multiple = eligibility.personal?.capabilities.multipleSourceGroups === true;
  // The personal row describes the visibility chosen for it. With another room type active it
  // falls back to the public text, even if the form says 'friends'.
  const isForFriends = roomType === 'personal' && visibility === 'friends';
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{t('social.liveRoomTypeLabel')}</Text>
      {facts.isPlatformAdmin ? (
        <LiveCreateChoice
          icon={BadgeCheck}
          title={t('social.liveOfficial')}
          subtitle={t('social.livePublicVisible')}
          active={roomType === 'official'}
          onPress={() => creation.chooseType('official')}
        />
      ) : null}
      <LiveCreateChoice
        icon={Radio}
        title={t('social.livePersonal')}
        subtitle={t(isForFriends ? 'social.liveFriendsVisible' : 'social.livePublicVisible')}
        active={roomType === 'personal'}
        onPress={() => creation.chooseType('personal')}
      />
      {groups.length > 0 ? (
        <Text style={styles.hint}>{t('social.liveUpgradeGroupChoose')}</Text>
      ) : null}
      {groups.length > 0 && multiple ? (
        <Text style={styles.hint}>{t('social.liveUpgradeMultiGroupHint')}</Text>
      ) : null}
      {groups.map((group) => (
        <NativeImLiveDirectoryGroupChoice
          key={group.id}
          group={group}
          eligibility={eligibility.groups.get(group.id)}
          loading={eligibility.loading}
          active={roomType === 'group' && sourceGroupIds.includes(group.id)}
          multiple={multiple}
          onPress={() => creation.toggleGroup(group, facts)}
        />
      ))}
    </View>
  );
}

interface LiveVisibilityFieldProps {
  form: LiveCreationForm;
  /**
   * While undefined, a personal room is offered as public only.
   */
  capabilities: LiveCapabilities | undefined;
  onChange: (visibility: LiveVisibility) => void;
}

/**
 * `as const` keeps the values as literal keys, which lets `t` be called with an entry looked up by
 * visibility.
 */
const VISIBILITY_KEYS = {
  group: 'social.liveGroupVisible',
  friends: 'social.liveFriendsVisible',
  public: 'social.livePublicVisible',
} as const;

export function LiveVisibilityField({ form, capabilities, onChange }: LiveVisibilityFieldProps) {
  const t = useT();
  // An official room has no visibility to choose. After this line the type is either 'group' or
  // 'personal'.
  if (form.roomType === 'official') return null;
  // The narrower audience that stands before 'public'. A group room gives ['group', 'public'], a
  // personal one with the friends capability gives ['friends', 'public'], and a personal one
  // without it gives just ['public']. The tuples are `as const` so that the joined list can index
  // VISIBILITY_KEYS.
  const narrow =
    form.roomType === 'group'
      ? (['group'] as const)
      : capabilities?.personalFriendsVisibility
        ? (['friends'] as const)
        : [];
  return (
    <View role="radiogroup" style={styles.field}>
      <Text style={styles.label}>{t('social.liveVisibility')}</Text>
      <View style={styles.visibilityRow}>
        {([...narrow, 'public'] as const).map((visibility) => (
          <LiveVisibilityChoice
            key={visibility}
            icon={visibility === 'public' ? Globe : Users}
            title={t(VISIBILITY_KEYS[visibility])}
            active={form.visibility === visibility}
            onPress={() => onChange(visibility)}
          />
        ))}
      </View>
    </View>
  );
}
