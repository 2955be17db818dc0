/*
 * Lists the live rooms of a directory as rows of several kinds: titles, notes for empty sections,
 * a sideways carousel and single rooms. The search text and the chosen category, both held by the
 * caller, decide the rows. The outer list and the carousel each report which keys are on the
 * screen. From these come the rooms whose audience is asked for, and the counts flow back into the
 * cards.
 */
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/messagingHome';
import { FlashList, type FlashListRef, type ViewToken } from '@shopify/flash-list';
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { RefreshControl, View } from 'react-native';
import { liveCategoryName } from '@/im/model/live/liveCategories';
import type { LiveDirectory } from '@/im/model/live/liveDirectory';
import type { ImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { NativeImConnection } from '@/im/session/nativeImState';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import {
  type LiveDirectoryRow,
  listLiveDirectoryRows,
  visibleLiveDirectoryRooms,
} from './directoryRows';
import { type LiveCategories, LiveDirectoryTop } from './LiveDirectoryTop';
import { NativeImLiveDirectoryCard } from './NativeImLiveDirectoryCard';
import { useNativeImVisibleLivePresence } from './useNativeImVisibleLivePresence';

interface NativeImLiveDirectoryContentProps {
  connection: NativeImConnection;
  categoryMetadata: LiveCategories;
  categoryFilter: string;
  onCategoryFilterChange: (categoryId: string) => void;
  directory: LiveDirectory;
  refreshing: boolean;
  onRefresh: () => void;
  bottomInset: number;
  groups: readonly ImGroupRecord[];
  profiles: ReadonlyMap<string, ImRecord>;
  /** Whose session asks how many people are there; left out, nobody asks. */
  presenceScope?: string;
  query: string;
  onQueryChange: (query: string) => void;
  onOpen: (roomId: string) => void;
}

/**
 * An item counts as visible once a tenth of it has been on the screen for 120 milliseconds. Rows
 * that rush past in a quick scroll thus cause no questions about their audience.
 */
const VIEWABLE = { itemVisiblePercentThreshold: 10, minimumViewTime: 120 };
/**
 * The width of a tile, 172, plus its right margin of 10. Both numbers stand in the card's class
 * names, so a change there has to be made here as well.
 */
const WIDE = 182;

/** The live rooms that the user may see, by what connects the user to them. */
export function NativeImLiveDirectoryContent(props: NativeImLiveDirectoryContentProps) {
  const { categoryMetadata, categoryFilter, directory, groups, profiles, query, onOpen } = props;
  const language = useLanguage();
  const rows = listLiveDirectoryRows(directory, { query, categoryId: categoryFilter });
  // Joining the keys gives a string, which compares by value. The rows themselves may be a new
  // array on each render and would make the list look again each time.
  const visible = useVisibleKeys<LiveDirectoryRow>(rows.map(({ key }) => key).join());
  // The outer list sees the carousel as a single row and can't tell which of its rooms show, so
  // the carousel reports their ids here.
  const [carousel, setCarousel] = useState<readonly string[]>([]);
  const { audience, refresh } = useNativeImVisibleLivePresence(
    visibleLiveDirectoryRooms(visible.keys, carousel, rows),
    props.presenceScope,
  );

  // While categories are turned off, cards get no category name, even for a room that has a
  // categoryId.
  const categories = categoryMetadata.enabled ? categoryMetadata.categories : [];
  // Used by both lists: compact rows in the outer one, tiles in the carousel. A room with several
  // source groups is drawn with the first. Group, profile, counts and category may each be
  // undefined, and the card is drawn all the same.
  const renderCard = (room: ImLiveDirectoryRoom, compact: boolean) => {
    const category = categories.find(({ id }) => id === room.categoryId);
    const counts = audience.get(room.id);
    return (
      <NativeImLiveDirectoryCard
        room={room}
        group={groups.find(({ id }) => id === room.sourceGroupIds[0])}
        profile={profiles.get(room.creatorUserId)}
        compact={compact}
        onlineCount={counts?.activeUserCount}
        viewerCount={counts?.viewerCount}
        categoryName={category && liveCategoryName(category, language)}
        onOpen={onOpen}
      />
    );
  };
  const renderRow = (row: LiveDirectoryRow) => {
    switch (row.kind) {
      case 'title':
        return <SectionTitle titleKey={row.titleKey} count={row.count} />;
      case 'empty':
        return <EmptySection messageKey={row.messageKey} />;
      case 'following':
        // The state setter is passed as it is because its identity stays the same. A function made
        // here on each render would run the carousel's effect each time.
        return <Carousel rooms={row.rooms} onVisible={setCarousel} renderCard={renderCard} />;
      case 'room':
        return renderCard(row.room, true);
    }
  };
  // New counts don't change the rows, so audience goes in as extraData to make the list draw its
  // items again. The item type lets the list reuse a view only for a row of the same kind, which
  // keeps a carousel from being turned into a room row.
  return (
    <FlashList
      ref={visible.list}
      data={rows}
      extraData={audience}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      renderItem={({ item }) => renderRow(item)}
      ListHeaderComponent={<LiveDirectoryTop {...props} />}
      onViewableItemsChanged={visible.onChange}
      viewabilityConfig={VIEWABLE}
      refreshControl={
        <RefreshControl
          refreshing={props.refreshing}
          onRefresh={() => {
            // One pull renews two things: the directory through the caller, and the counts of the
            // visible rooms here. The spinner follows the caller's refreshing alone and doesn't
            // wait for the counts.
            props.onRefresh();
            void refresh();
          }}
        />
      }
      keyboardShouldPersistTaps="handled"
      maintainVisibleContentPosition={{ disabled: true }}
      contentContainerStyle={{ paddingBottom: props.bottomInset }}
    />
  );
}

/**
 * The badge appears only for a count above 0, so an empty section has a bare title.
 */
function SectionTitle({ titleKey, count }: { titleKey: MessageKey; count: number }) {
  const t = useT();
  return (
    <View className="flex-row items-center gap-[8px] px-[20px] pt-[12px] pb-[8px]">
      <Text bold accessibilityRole="header" className="shrink">
        {t(titleKey)}
      </Text>
      {count > 0 ? (
        <View className="rounded-full bg-brand-cancel-surface px-[8px]">
          <Text size="sm" className="text-fg-secondary">
            {count}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

function EmptySection({ messageKey }: { messageKey: MessageKey }) {
  const t = useT();
  return <Text className="px-[20px] py-[24px] text-center text-fg-muted">{t(messageKey)}</Text>;
}

interface CarouselProps {
  rooms: readonly ImLiveDirectoryRoom[];
  onVisible: (roomIds: readonly string[]) => void;
  renderCard: (room: ImLiveDirectoryRoom, compact: boolean) => ReactElement;
}

function Carousel({ rooms, onVisible, renderCard }: CarouselProps) {
  const visible = useVisibleKeys<ImLiveDirectoryRoom>(rooms.map(({ id }) => id).join());
  const { keys } = visible;
  // Reports after mounting as well, at first with an empty list. The array in keys stays the same
  // until the list tells of a change, so other renders don't repeat the report.
  useEffect(() => onVisible(keys), [keys, onVisible]);
  return (
    <FlashList
      ref={visible.list}
      horizontal
      data={rooms}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => renderCard(item, false)}
      onViewableItemsChanged={visible.onChange}
      viewabilityConfig={VIEWABLE}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ paddingLeft: 16, paddingRight: 6 }}
      style={{ minWidth: WIDE }}
    />
  );
}

/** The keys of the rows that are on the screen. The list tells by position: it looks again for other rows. */
function useVisibleKeys<Row>(rowsKey: string) {
  const list = useRef<FlashListRef<Row>>(null);
  // These are what keyExtractor returns: row keys for the outer list, room ids for the carousel.
  // They stay empty until the list reports for the first time.
  const [keys, setKeys] = useState<readonly string[]>([]);
  // The list keeps the first one that it gets.
  const [onChange] = useState(
    () =>
      ({ viewableItems }: { viewableItems: ViewToken<Row>[] }) =>
        setKeys(viewableItems.map(({ key }) => key)),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: other rows are a reason to look again
  useEffect(() => list.current?.recomputeViewableItems(), [rowsKey]);
  return { list, keys, onChange };
}
