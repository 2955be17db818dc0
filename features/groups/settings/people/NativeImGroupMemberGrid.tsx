/*
 * Shows a short preview of a group's members as a grid, followed by tiles for inviting and
 * removing and by a row that leads to the full list. It works only with the members, profiles and
 * rights handed to it, and reports presses by callback. How many members are drawn depends on
 * which tiles need a place. Names and roles come from the same helpers as in the full list.
 */
import '@/ui/i18n/messages/groupSettings';
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { groupMemberName, groupMemberRoleKey } from '@/im/model/groups/groupMembers';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { MemberAvatar } from './MemberAvatar';
import { useNativeImCachedPresence } from './useNativeImCachedPresence';

interface NativeImGroupMemberGridProps {
  members: readonly ImGroupMember[];
  /** By user id. */
  profiles: ReadonlyMap<string, ImRecord>;
  currentUserId: string;
  officialGroup: boolean;
  /** Of all members. */
  count: number;
  /**
   * Gives the remove tile and keeps two places free at the end of the grid.
   */
  canManage: boolean;
  /**
   * Gives the invite tile; without canManage it costs one place.
   */
  canInvite: boolean;
  onMember: (userId: string) => void;
  onInvite: () => void;
  onRemove: () => void;
  onViewAll: () => void;
}

/** The first members of a group, and how more come and go. */
export function NativeImGroupMemberGrid(props: NativeImGroupMemberGridProps) {
  const { members, profiles, currentUserId, officialGroup, canManage, canInvite } = props;
  const t = useT();
  // Gives a function, so that presence can be looked up for each member inside the loop, where a
  // hook couldn't be called.
  const onlineOf = useNativeImCachedPresence();
  // The grid is four cells wide and meant to fill two rows, eight places. With canManage six
  // members are drawn, which leaves two places for the tiles; with canInvite alone seven members
  // and one tile; with neither, eight members. A new tile needs these numbers changed, or it wraps
  // into a third row.
  return (
    <>
      <View style={styles.grid}>
        {members.slice(0, canManage ? 6 : canInvite ? 7 : 8).map((member) => {
          const { userId } = member;
          // Undefined when the map has no entry; the name and avatar are then made from the member
          // alone.
          const profile = profiles.get(userId);
          const name = groupMemberName(member, profile, '');
          const roleKey = groupMemberRoleKey(member, officialGroup);
          // Carries its own separator because it follows the role on the same line, as in "role ·
          // me". For everyone else it is empty and adds nothing.
          const own = userId === currentUserId ? ` · ${t('social.groupMe')}` : '';
          return (
            <Pressable
              key={userId}
              accessibilityLabel={name}
              style={styles.cell}
              className="active:opacity-70"
              onPress={() => props.onMember(userId)}
            >
              <MemberAvatar
                member={member}
                profile={profile}
                name={name}
                online={onlineOf(member)}
                size={48}
                borderRadius={9}
              />
              <Text numberOfLines={1} className="text-fg-primary" style={styles.name}>
                {name}
              </Text>
              {roleKey ? (
                <Text numberOfLines={1} className="text-fg-muted" style={styles.role}>
                  {t(roleKey)}
                  {own}
                </Text>
              ) : null}
            </Pressable>
          );
        })}
        {canInvite ? (
          <Tile icon={Plus} label={t('social.groupInviteMembers')} onPress={props.onInvite} />
        ) : null}
        {canManage ? (
          <Tile icon={Minus} label={t('social.groupRemoveMembers')} onPress={props.onRemove} />
        ) : null}
      </View>
      <ImSettingsRow
        label={t('social.groupViewAllMembers', { count: props.count })}
        last
        onPress={props.onViewAll}
      />
    </>
  );
}

/**
 * Uses the cell style of the members and a frame of the same 48 points and corner radius as their
 * avatars, so both line up in the grid. The label is both the caption and what a screen reader
 * says.
 */
function Tile({ icon, label, onPress }: { icon: IconGlyph; label: string; onPress: () => void }) {
  // The border and the icon take colour values, not class names, hence the tokens from the theme.
  const { safetyCardBorder } = useBrandTokens();
  const { secondary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      style={styles.cell}
      className="active:opacity-70"
      onPress={onPress}
    >
      <View style={[styles.tile, { borderColor: safetyCardBorder }]}>
        <Icon as={icon} size={20} color={secondary} />
      </View>
      <Text numberOfLines={1} className="text-fg-secondary" style={styles.name}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * A width of 25% is what makes four cells a row; the member counts above rely on it. Changing it
 * means changing them too.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12, paddingVertical: 14 },
  cell: { width: '25%', alignItems: 'center', gap: 4, paddingHorizontal: 2 },
  tile: {
    width: 48,
    height: 48,
    borderRadius: 9,
    borderWidth: 1,
    borderStyle: 'dashed',
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { fontSize: 11, lineHeight: 16, maxWidth: '100%' },
  role: { fontSize: 9, lineHeight: 13, maxWidth: '100%' },
});
