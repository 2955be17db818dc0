/*
 * Lists everybody in a live room, with rows that unfold to show what can be done with a person.
 * The outer component is the sheet; the inner one holds the list with its unfolded row and the ids
 * now on the screen. Scrolling updates those ids, they decide which profiles are looked up, and
 * the profiles flow back into the rows. Actions go to the handlers of the props, some of them
 * after closing the sheet.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveSheets';
import '@/ui/i18n/messages/liveStage';
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import type { LiveParticipant } from '../stage/liveParticipant';
import type { LiveRoomStatus } from '../stage/liveSeat';
import { useLiveProfiles } from '../stage/useLiveProfiles';
import { ParticipantRow, type ParticipantRowActions } from './ParticipantRow';

interface NativeImLiveParticipantsSheetProps extends ParticipantRowActions {
  open: boolean;
  /** Undefined until the room knows who is there. */
  participants: readonly LiveParticipant[] | undefined;
  status: LiveRoomStatus;
  /**
   * Reaches every row, not only the one whose person is being moderated.
   */
  moderationBusy: boolean;
  onClose: () => void;
}

/**
 * Multiplied by the number of people to size the list, so it has to match the height a folded row
 * really takes; otherwise a short list is cut off or leaves a gap.
 */
const ROW_HEIGHT = 61;
/** Of what can be done with somebody, beneath their row. */
const ACTIONS_HEIGHT = 52;

/** Everybody in the room, and what may be done with them. */
export function NativeImLiveParticipantsSheet(props: NativeImLiveParticipantsSheetProps) {
  const { open, onClose } = props;
  const t = useT();
  // The shell doesn't scroll because the list inside does, within a height of its own.
  return (
    <SheetShell isOpen={open} onClose={onClose} scrollable={false}>
      <SheetHeader title={t('social.liveParticipantsTitle')} onClose={onClose} />
      {open ? <OnlineList {...props} /> : null}
    </SheetShell>
  );
}

/** Forgets with each closing what was unfolded. */
function OnlineList(props: NativeImLiveParticipantsSheetProps) {
  const { participants, status, moderationBusy, onClose } = props;
  const t = useT();
  const { height } = useWindowDimensions();
  // Holds a single id, so unfolding one row folds the other, and the height of the actions is
  // added at most once.
  const [expanded, setExpanded] = useState<string | null>(null);
  // Profiles are looked up for the rows in view, not for the whole room. Until one arrives, a row
  // makes do with the profile of its seat, if there is one.
  const [visible, setVisible] = useState<readonly string[]>([]);
  const profiles = useLiveProfiles(visible);
  // Picks the text for a missing list: not known yet while joining or live, unavailable in any
  // other status. An empty list isn't missing; it shows a count of 0 and a text of its own.
  const isUnknown = status === 'joining' || status === 'live';
  const missing = isUnknown
    ? 'social.liveParticipantUnknown'
    : 'social.liveParticipantsUnavailable';
  // Three people with one unfolded need 3 × 61 + 52 = 235. In a window 800 high the limit below is
  // 448, so they fit, while ten folded rows need 610 and scroll.
  const listHeight = (participants?.length ?? 0) * ROW_HEIGHT + (expanded ? ACTIONS_HEIGHT : 0);
  // The list's extraData names the values its rows read besides their own item; without it,
  // unfolding a row or a newly loaded profile might not redraw rows whose item stayed the same.
  return (
    <View className="px-[16px]">
      <Text size="sm" className="pb-[6px] text-center text-fg-muted">
        {participants
          ? t('social.liveParticipantCount', { count: participants.length })
          : t(missing)}
      </Text>
      {participants && participants.length > 0 ? (
        <View style={{ height: Math.min(height * 0.56, listHeight) }}>
          <FlashList
            data={participants}
            extraData={[expanded, profiles, moderationBusy]}
            keyExtractor={({ userId }) => userId}
            keyboardShouldPersistTaps="handled"
            onViewableItemsChanged={({ viewableItems }) =>
              setVisible(viewableItems.map(({ item }) => item.userId))
            }
            renderItem={({ item }) => (
              <ParticipantRow
                participant={item}
                profile={profiles.get(item.userId) ?? item.seat?.profile}
                isExpanded={expanded === item.userId}
                isBusy={moderationBusy}
                onExpand={(isExpanded) => setExpanded(isExpanded ? item.userId : null)}
                onMicrophoneChange={props.onMicrophoneChange}
                onOpenUser={(userId) => {
                  // The sheet is told to close before the handler runs, here and for
                  // disconnecting; changing a microphone leaves it open.
                  onClose();
                  props.onOpenUser(userId);
                }}
                onDisconnect={(userId) => {
                  onClose();
                  props.onDisconnect(userId);
                }}
              />
            )}
          />
        </View>
      ) : null}
      {participants?.length === 0 ? (
        <Text size="sm" className="py-[16px] text-center text-fg-muted">
          {t('social.liveParticipantsEmpty')}
        </Text>
      ) : null}
    </View>
  );
}
