/*
 * Shows a conversation's messages with the oldest on top, as bubbles or cards, and reports back
 * what the user has reached. The view supplies the messages, the props of each row and the
 * translations. Scrolling flows the other way, into setAtBottom and onSeen. The button at the head
 * loads earlier messages through the controller. Quotes and date lines are worked out here, and
 * only for the chat appearance.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/messagingChat';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import { communityMessageQuote } from '@/im/model/topics/communityText';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { CommunityMessageRow } from './CommunityMessageRow';
import { dateLabel } from './messageTimes';
import type { MessagePanelView } from './useMessagePanel';

interface CommunityMessageListProps {
  listRef: Ref<FlashListRef<CommunityMessage>>;
  view: MessagePanelView;
  appearance: 'community' | 'chat';
}

/** The latest message stands at the foot, and the list follows it as long as the user is there. */
const FOLLOWING = {
  startRenderingFromBottom: true,
  autoscrollToBottomThreshold: 0.05,
  animateAutoScrollToBottom: false,
};
/**
 * A row counts as seen once 60 percent of it is visible; its sequence then goes to onSeen.
 */
const VIEWABILITY = { itemVisiblePercentThreshold: 60 };
const BOTTOM_TOLERANCE = 4;

export function CommunityMessageList(props: CommunityMessageListProps) {
  const { view, appearance } = props;
  const { messages, translation } = view;
  const t = useT();
  const language = useLanguage();
  const isChat = appearance === 'chat';
  // The messages arrive latest first. They are copied because reverse works in place and would
  // turn the view's own array around. In rows, the entry before an index is therefore the older
  // neighbour, which dateLabel needs.
  const rows = [...messages.messages].reverse();

  async function showEarlier(): Promise<void> {
    const { controller, capped } = messages;
    // The flag from this drawing is used for the first request. If that request is what filled the
    // list, the flag is out of date, so the snapshot is read afresh. A list already capped passes
    // true at once and needs no second request.
    await controller.earlier(capped);
    // A full list has no room for them: they take its place.
    if (!capped && controller.snapshot().capped) await controller.earlier(true);
  }

  function followScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // The distance still hidden under the viewport. With content 1000 high, a viewport of 600 and
    // an offset of 397 it is 3, which counts as the bottom; at an offset of 390 it is 10 and
    // doesn't.
    const below = contentSize.height - contentOffset.y - layoutMeasurement.height;
    view.setAtBottom(below <= BOTTOM_TOLERANCE);
  }

  return (
    <FlashList
      ref={props.listRef}
      data={rows}
      extraData={view.rowKey}
      keyExtractor={({ messageId }) => messageId}
      contentContainerStyle={{ paddingHorizontal: 12, paddingTop: 12 }}
      maintainVisibleContentPosition={FOLLOWING}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      viewabilityConfig={VIEWABILITY}
      onViewableItemsChanged={({ viewableItems }) =>
        view.onSeen(viewableItems.map(({ item }) => item.sequence))
      }
      onScroll={followScroll}
      ListHeaderComponent={
        messages.hasEarlier ? (
          <AppButton
            variant="ghost"
            size="sm"
            disabled={messages.busy}
            text={t('social.historyLoadEarlier')}
            onPress={() => void showEarlier()}
          />
        ) : null
      }
      ListEmptyComponent={
        messages.loaded ? (
          <Text className="py-[48px] text-center text-fg-muted">
            {t('community.messages.empty')}
          </Text>
        ) : null
      }
      renderItem={({ item, index }) => (
        <CommunityMessageRow
          {...view.describeRow(item)}
          appearance={appearance}
          quote={isChat ? communityMessageQuote(item, messages.messages)?.text : undefined}
          dateLabel={isChat ? dateLabel(item.sentAt, rows[index - 1]?.sentAt, language) : ''}
          translation={translation.inlineProps(item.messageId).state}
        />
      )}
    />
  );
}
