/*
 * Lists the join notices in a sheet, under a line that sums them up. Profiles are asked for as
 * rows come into view: the visible notices are turned into actor ids and handed to
 * `hydrateProfiles`, while each row reads its own profile from the session. So a long list doesn't
 * ask for everybody at once.
 */
import { FlatList, type ViewToken } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { JoinNoticeDetailsRow } from './JoinNoticeDetailsRow';
import { joinActorIds } from './joinActorIds';

interface JoinNoticeSheetProps {
  isOpen: boolean;
  onClose: () => void;
  summary: string;
  messages: readonly NativeImMessage[];
  /**
   * Called here for each row, so that the row gets a plain string, which its `memo` can compare.
   */
  timeLabel: (time: number) => string;
}

/**
 * A row counts as seen once 40 percent of it shows. The object stays outside the component, as
 * FlatList doesn't take a changed config after mounting.
 */
const VIEWABILITY = { itemVisiblePercentThreshold: 40 };

/** All who joined, in the order of their notices. */
export function JoinNoticeSheet(props: JoinNoticeSheetProps) {
  const { isOpen, onClose, summary, messages, timeLabel } = props;
  const t = useT();
  const { hydrateProfiles } = useNativeImFields('hydrateProfiles');
  // The list reports all rows in view, not just the new ones; `joinActorIds` drops repeats and
  // notices without an actor.
  const hydrateVisible = ({ viewableItems }: { viewableItems: ViewToken<NativeImMessage>[] }) =>
    void hydrateProfiles(joinActorIds(viewableItems.map(({ item }) => item)));
  return (
    <BottomSheet isOpen={isOpen} heightRatio={0.7} scrollable={false} onClose={onClose}>
      <SheetHeader title={t('social.joinNoticeDetails')} onClose={onClose} />
      <FlatList
        data={messages}
        keyExtractor={({ id }) => id}
        initialNumToRender={12}
        maxToRenderPerBatch={12}
        windowSize={7}
        viewabilityConfig={VIEWABILITY}
        contentContainerStyle={{ paddingHorizontal: 18 }}
        ListHeaderComponent={
          <Text size="sm" className="pt-[10px] text-center text-fg-secondary">
            {summary}
          </Text>
        }
        renderItem={({ item }) => (
          <JoinNoticeDetailsRow item={item} timeLabel={timeLabel(item.sentTime)} />
        )}
        onViewableItemsChanged={hydrateVisible}
      />
    </BottomSheet>
  );
}
