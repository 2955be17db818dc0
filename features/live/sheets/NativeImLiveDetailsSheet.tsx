/*
 * Lets a host change the title and the cover of a live room in a sheet. The outer component
 * decides whether there is anything to edit and mounts the editor only then; the editor keeps its
 * draft in LiveDetails and draws from that state. Saving hands the updated room to onSaved and
 * then closes, while a save without a result leaves the sheet open with its error.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveCreation';
import '@/ui/i18n/messages/liveSheets';
import { useSyncExternalStore } from 'react';
import { Keyboard, View } from 'react-native';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { updateImLiveRoom, uploadImLiveRoomCover } from '@/im/requests/live/rooms';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { NativeImLiveDetailsFields } from '../details/NativeImLiveDetailsFields';
import { LiveDetails } from './LiveDetails';
import { SheetError } from './LiveMemberRow';

interface NativeImLiveDetailsSheetProps {
  open: boolean;
  room: ImLiveRoomAccess | undefined;
  onClose: () => void;
  /** Gets the room as it is now. */
  onSaved: (room: ImLiveRoomAccess) => void;
}

/** Rooms whose ids begin so belong to a community, which names them itself. */
export function canEditNativeImLiveDetails(
  room: ImLiveRoomAccess | undefined,
): room is ImLiveRoomAccess {
  // canHost has to be exactly true, so a missing room or an unset field refuses. With it set,
  // 'r42' may be edited and 'cl42' may not.
  return room?.canHost === true && !room.id.startsWith('cl');
}

export function NativeImLiveDetailsSheet(props: NativeImLiveDetailsSheetProps) {
  const { open, room, onClose, onSaved } = props;
  // The key gives each room an editor of its own, so a title typed for one room never shows up in
  // the editor of another.
  return open && canEditNativeImLiveDetails(room) ? (
    <NativeImLiveDetailsEditor key={room.id} room={room} onClose={onClose} onSaved={onSaved} />
  ) : null;
}

type EditorProps = Omit<NativeImLiveDetailsSheetProps, 'open' | 'room'> & {
  room: ImLiveRoomAccess;
};

function NativeImLiveDetailsEditor({ room, onClose, onSaved }: EditorProps) {
  const t = useT();
  const isCurrent = useNativeImOperationScope(`live-edit-details:${room.id}`);
  const details = useScopedObject(
    isCurrent,
    () =>
      new LiveDetails(room, {
        isCurrent,
        update: updateImLiveRoom,
        uploadCover: uploadImLiveRoomCover,
      }),
  );
  const state = useSyncExternalStore(details.subscribe, details.getState);
  // The cover has three readings below: undefined means untouched and shows the room's own, null
  // means none and shows nothing, and a text is the newly chosen picture.
  const { title, cover, isPicking, isSaving } = state;
  // Picking a cover blocks closing and saving just as a running save does, but the fields
  // themselves are locked only by the save.
  const isBusy = isPicking || isSaving;
  // Serves the header and the shell alike, so neither can take the sheet away in the middle of
  // picking or saving.
  const close = () => {
    if (!isBusy) onClose();
  };
  const save = async () => {
    Keyboard.dismiss();
    const saved = await details.save();
    // Without a saved room the draft stays on the screen and can be corrected or sent again.
    if (!saved) return;
    onSaved(saved);
    onClose();
  };
  return (
    <SheetShell isOpen onClose={close} closeOnBackdropPress={!isBusy}>
      <SheetHeader title={t('social.liveEditDetails')} onClose={close} />
      <View className="gap-[16px] px-[20px] pt-[10px]">
        <NativeImLiveDetailsFields
          isCurrent={isCurrent}
          name={title}
          coverUri={cover === undefined ? room.coverUri || undefined : (cover ?? undefined)}
          disabled={isSaving}
          onNameChange={details.setTitle}
          onCoverChange={details.setCover}
          onPickingChange={details.setPicking}
        />
        <SheetError error={state.error} />
        <AppButton
          text={t('common.save')}
          loading={isSaving}
          disabled={isBusy || !details.hasChanged(state)}
          onPress={() => void save()}
        />
      </View>
    </SheetShell>
  );
}
