/*
 * Draws one member of a list: the avatar, name, tags and address on the left, up to two action
 * buttons on the right. Nothing is changed here; presses go out through the callbacks, and the
 * caller decides what follows. The kind of action comes in ready-made, and describeAction turns
 * it, together with the member's present role or mute, into an icon and a message key. The row has
 * a fixed height, which is exported so that a list can compute positions without measuring.
 */
import '@/ui/i18n/messages/groupTitleBadges';
import '@/ui/i18n/messages/groupMembers';
import Award from 'lucide-react-native/icons/award';
import Bell from 'lucide-react-native/icons/bell';
import BellOff from 'lucide-react-native/icons/bell-off';
import Trash2 from 'lucide-react-native/icons/trash-2';
import UserCog from 'lucide-react-native/icons/user-cog';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { groupMemberRoleKey } from '@/im/model/groups/groupMembers';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { GroupTitleBadges } from '../../../messaging-kit/GroupTitleBadges';
import { recordText } from '../../../messaging-kit/recordText';
import type { GroupMemberActionRequest } from '../../members/groupMemberAction';
import { NativeImMemberAction } from '../../members/NativeImMemberAction';
import { MemberAvatar } from './MemberAvatar';

/**
 * The list multiplies this by the index to place rows, so row 10 starts at 660. A row drawn at
 * another height would make scrolling land in the wrong place.
 */
export const MEMBER_ROW_HEIGHT = 66;

interface GroupMemberRowProps {
  member: ImGroupMember;
  profile: ImRecord | undefined;
  name: string;
  online: boolean | null;
  isOwn: boolean;
  officialGroup: boolean;
  busy: boolean;
  /** What can be done about the member. */
  action: GroupMemberActionRequest['action'] | undefined;
  /**
   * For the avatar and text part only; the buttons stand beside that area, not in it, so pressing
   * one doesn't open the member as well.
   */
  onPress: () => void;
  onAction: (action: GroupMemberActionRequest['action']) => void;
  /** Without it, titles can't be given. */
  onTitles?: () => void;
}

/**
 * While busy, the buttons are disabled but the member can still be opened.
 */
export function GroupMemberRow(props: GroupMemberRowProps) {
  const { member, profile, name, isOwn, busy, action, onTitles } = props;
  const t = useT();
  const roleKey = groupMemberRoleKey(member, props.officialGroup);
  // The member's own record goes first. With || an empty text there also falls through to the
  // profile.
  const address = recordText(member, 'address') || recordText(profile, 'address');
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityLabel={name}
        style={styles.identity}
        className="active:opacity-70"
        onPress={props.onPress}
      >
        <MemberAvatar
          member={member}
          profile={profile}
          name={name}
          online={props.online}
          size={38}
        />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text numberOfLines={1} className="text-fg-primary" style={styles.name}>
              {name}
            </Text>
            {roleKey ? <Tag>{t(roleKey)}</Tag> : null}
            {isOwn ? <Tag>{t('social.groupMe')}</Tag> : null}
            {member.muted === true ? <Tag>{t('social.groupMuted')}</Tag> : null}
          </View>
          <GroupTitleBadges titles={member.catalogTitles} />
          {member.canViewProfile === true ? (
            <Text numberOfLines={1} className="font-mono text-fg-muted" style={styles.address}>
              {formatAddress(address) || '—'}
            </Text>
          ) : null}
        </View>
      </Pressable>
      {onTitles ? (
        <NativeImMemberAction
          icon={Award}
          label={t('groupTitles.memberTitles')}
          disabled={busy}
          onPress={onTitles}
        />
      ) : null}
      {action ? (
        <NativeImMemberAction
          {...describeAction(action, member)}
          label={t(describeAction(action, member).label)}
          danger={action === 'kick'}
          disabled={busy}
          onPress={() => props.onAction(action)}
        />
      ) : null}
    </View>
  );
}

/**
 * The label given back is a message key, not text: the row spreads the result and then overrides
 * label with its translation. Anything other than 'kick' and 'role' ends up as mute or unmute, so
 * a new action needs its own branch before the last return.
 */
function describeAction(action: GroupMemberActionRequest['action'], member: ImGroupMember) {
  if (action === 'kick') return { icon: Trash2, label: 'social.groupKickTitle' } as const;
  if (action === 'role') {
    // One action serves both ways: an admin is offered the removal, everybody else the
    // appointment.
    const isAdmin = member.role === 'admin';
    const label = isAdmin ? 'social.groupRemoveAdminTitle' : 'social.groupAddAdminTitle';
    return { icon: UserCog, label } as const;
  }
  // Only an explicit true counts as muted; a member without the field is offered the mute.
  return member.muted === true
    ? ({ icon: Bell, label: 'social.groupUnmuteTitle' } as const)
    : ({ icon: BellOff, label: 'social.groupMuteDurationTitle' } as const);
}

/**
 * Tags don't shrink while the name does, so a long name is cut off before a tag is.
 */
function Tag({ children }: { children: ReactNode }) {
  return (
    <Text
      numberOfLines={1}
      className="rounded-[5px] bg-brand-action-surface px-[5px] text-fg-secondary"
      style={styles.tag}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { height: MEMBER_ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 8 },
  identity: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5, maxWidth: '100%' },
  name: { fontSize: 13, lineHeight: 19, flexShrink: 1 },
  tag: { fontSize: 9, lineHeight: 15, flexShrink: 0 },
  address: { fontSize: 10, lineHeight: 15 },
});
