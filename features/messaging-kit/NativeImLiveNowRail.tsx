/*
 * Lays out live rooms as a heading with their number and a strip of cards that scrolls sideways.
 * Each item names its source by kind and id, and the rail uses both to look up a group or a
 * profile, handing the card at most one of the two. The card turns that record into a name and a
 * picture, and reports a tap with the room's id. What opening a room means is left to the caller.
 */
import '@/ui/i18n/messages/messagingHome';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { ScrollView, StyleSheet, View } from 'react-native';
import { isOnAir } from '@/im/model/liveRoom';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImConversationAvatar } from './ImConversationAvatar';
import type { NativeImHomeLiveItem } from './liveItems';
import { recordText } from './recordText';

interface NativeImLiveNowRailProps {
  /**
   * The kind decides whether an item's sourceId is a group id or a user id, so each map may be
   * asked only for its own kind. An id that is missing from its map reaches the card as undefined.
   */
  items: readonly NativeImHomeLiveItem[];
  /** By group id. */
  groups: ReadonlyMap<string, ImRecord>;
  /** By user id. */
  profiles: ReadonlyMap<string, ImRecord>;
  /**
   * Takes the id of the room, not that of the group or person behind it.
   */
  onOpen: (roomId: string) => void;
}

/**
 * A card and the gap after it make one snap step: 216 + 10 = 226. Scrolled by two steps, 452, the
 * third card stands where the first one stood at 0. The styles below use the same two constants; a
 * different width or gap there would make the cards drift away from the snap points.
 */
const CARD_WIDTH = 216;
const GAP = 10;

/** Who is on air now, to be watched at a tap. */
export function NativeImLiveNowRail({ items, groups, profiles, onOpen }: NativeImLiveNowRailProps) {
  const t = useT();
  const { primaryBorder, accentHighlight } = useBrandTokens();
  // Comes after the hooks, as React needs the same hooks called in the same order whether there
  // are items or not.
  if (items.length === 0) return null;
  return (
    <View style={styles.rail}>
      <View style={styles.heading}>
        <View style={[styles.mark, { backgroundColor: rgbaFromHex(primaryBorder, 0.12) }]}>
          <View style={[styles.dot, { backgroundColor: primaryBorder }]} />
        </View>
        <Text accessibilityRole="header" bold numberOfLines={1} style={styles.title}>
          {t('social.homeLiveNow')}
        </Text>
        <View style={[styles.count, { backgroundColor: rgbaFromHex(primaryBorder, 0.11) }]}>
          <Text bold style={[styles.countText, { color: accentHighlight }]}>
            {items.length}
          </Text>
        </View>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        snapToInterval={CARD_WIDTH + GAP}
        contentContainerStyle={styles.strip}
      >
        {items.map((item) => (
          <LiveCard
            key={item.room.id}
            item={item}
            group={item.kind === 'group' ? groups.get(item.sourceId) : undefined}
            profile={item.kind === 'personal' ? profiles.get(item.sourceId) : undefined}
            onOpen={onOpen}
          />
        ))}
      </ScrollView>
    </View>
  );
}

interface LiveCardProps {
  item: NativeImHomeLiveItem;
  group: ImRecord | undefined;
  profile: ImRecord | undefined;
  onOpen: (roomId: string) => void;
}

/**
 * The live mark on the avatar is asked of the room itself, not taken for granted from its place in
 * the list. The group and profile lookups need no test of the kind, since at most one of the two
 * records is set.
 */
function LiveCard({ item: { room, kind }, group, profile, onOpen }: LiveCardProps) {
  const t = useT();
  const { cancelSurface, safetyCardBorder } = useBrandTokens();
  // Joined with || and not ??, so that an empty text falls through as well. A group with a name
  // stops at the first part; for a person the profile's name is tried, and the address comes last.
  // The result serves the spoken label, the avatar and the visible text, so the three agree.
  const name = recordText(group, 'name') || personName(profile) || recordText(profile, 'address');
  return (
    <Pressable
      accessibilityLabel={t('social.homeLiveOpenLabel', { name, room: room.name })}
      className="active:opacity-80"
      style={[styles.card, { backgroundColor: cancelSurface, borderColor: safetyCardBorder }]}
      onPress={() => onOpen(room.id)}
    >
      <ImConversationAvatar
        kind={kind === 'group' ? 'group' : 'private'}
        uri={recordText(group, 'portraitUri') || recordText(profile, 'portraitUri')}
        name={name}
        isLive={isOnAir(room)}
      />
      <View style={styles.texts}>
        <Text bold numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={1} className="text-fg-secondary" style={styles.room}>
          {room.name}
        </Text>
      </View>
      <Icon as={ChevronRight} size={16} className="text-fg-muted" />
    </Pressable>
  );
}

/**
 * The mark and its dot are circles, each with a radius of half its side: 11 for 22 and 3.5 for 7.
 * The count has only a least width, so longer numbers widen it. The texts take the room left in
 * the fixed card width and may shrink, so a long name is cut instead of pushing the arrow out.
 */
const styles = StyleSheet.create({
  rail: { paddingTop: 8, paddingBottom: 12, gap: 8 },
  heading: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  mark: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 7, height: 7, borderRadius: 3.5 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  count: {
    minWidth: 20,
    minHeight: 18,
    borderRadius: 9,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  countText: { fontSize: 11, lineHeight: 16, fontVariant: ['tabular-nums'] },
  strip: { gap: GAP, paddingHorizontal: 16 },
  card: {
    width: CARD_WIDTH,
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 18,
    borderWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  name: { fontSize: 14, lineHeight: 20 },
  room: { fontSize: 12, lineHeight: 17 },
});
