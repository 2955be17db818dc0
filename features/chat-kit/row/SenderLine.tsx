/*
 * Draws the line above a bubble: the sender's name, and in a group also the role badge and the
 * titles. Where mentioning is allowed, the name and an @ both become buttons for it. The user's
 * own line is mirrored to stand over a bubble on the right.
 */
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { GroupTitleBadges } from '../../messaging-kit/GroupTitleBadges';
import { imMessageContentInset, imMessageLayoutStyles } from '../imMessageGeometry';
import { NativeImGroupRoleBadge } from './NativeImGroupRoleBadge';
import type { ImMessageRowProps } from './types';

interface SenderLineProps extends ImMessageRowProps {
  isOwn: boolean;
  /** Of the bubble below. */
  maxWidth: number;
}

/**
 * The most of the line that the titles may take: of 280 they get 280 * 0.55 = 154, which leaves
 * 126 for the name and the @.
 */
const TITLES_SHARE = 0.55;

/** Who a message is from, above its bubble. */
export function SenderLine(props: SenderLineProps) {
  const { item, isOwn, maxWidth, senderName, groupRole, groupTitles, onMention } = props;
  const t = useT();
  const { cancelText } = useBrandTokens();
  const { muted } = useTextTokens();
  const isGroup = item.conversationKind === 'group';
  // Spread onto both the name and the @, so they act and read alike. Without a handler this is
  // undefined, and the name is plain text with no @ after it.
  const mention = onMention && {
    accessibilityLabel: t('social.messageMentionUser', { name: senderName }),
    hitSlop: 8,
    onPress: onMention,
  };
  // Held to one line, so a long name is cut and the row keeps its height.
  const name = (
    <Text
      numberOfLines={1}
      style={[imMessageLayoutStyles.senderName, { color: muted }, isOwn && styles.ownName]}
    >
      {senderName}
    </Text>
  );
  // The titles are keyed by message and sender, so a reused row starts them afresh.
  return (
    <View style={[imMessageLayoutStyles.senderRow, isOwn && styles.ownRow]}>
      {isGroup && groupRole ? (
        <View style={[styles.role, isOwn ? styles.ownRole : styles.otherRole]}>
          <NativeImGroupRoleBadge role={groupRole} />
        </View>
      ) : null}
      <View style={[imMessageLayoutStyles.senderLine, isOwn && styles.ownLine, { maxWidth }]}>
        {mention ? (
          <Pressable {...mention} style={styles.name}>
            {name}
          </Pressable>
        ) : (
          name
        )}
        {isGroup && groupTitles ? (
          <GroupTitleBadges
            key={`${item.id}:${item.senderUserId}`}
            titles={groupTitles}
            maxWidth={maxWidth * TITLES_SHARE}
          />
        ) : null}
        {mention ? (
          <Pressable {...mention}>
            <Text style={[imMessageLayoutStyles.senderName, { color: cancelText }]}>@</Text>
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}

/**
 * An own row moves the content inset from the left to the right. The role is placed absolutely in
 * that inset, at the row's outer edge, so it takes no width from the name.
 */
const styles = StyleSheet.create({
  ownRow: { paddingLeft: 0, paddingRight: imMessageContentInset, alignItems: 'flex-end' },
  ownLine: { flexDirection: 'row-reverse' },
  name: { flexShrink: 1 },
  ownName: { textAlign: 'right' },
  role: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  ownRole: { right: 0 },
  otherRole: { left: 0 },
});
