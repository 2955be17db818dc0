/*
 * Draws the sheet where the hosts of a live room are chosen, with the present ones on top and the
 * remaining members below as candidates. A LivePresenters object holds the state, and the
 * component reads it through useSyncExternalStore, so a tap on a row's button goes to that object
 * and its effect comes back as a new render. Loading starts after mounting and is dropped on
 * unmounting. One row renderer serves both lists, and profiles looked up for the member ids supply
 * names and avatars.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveSheets';
import '@/ui/i18n/messages/liveStage';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { personName } from '@/im/model/personName';
import { listImLivePresenters, updateImLivePresenter } from '@/im/requests/live/microphones';
import { getImLivePresence } from '@/im/requests/live/rooms';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { LiveAvatar } from '../stage/LiveAvatar';
import { useLiveProfiles } from '../stage/useLiveProfiles';
import { LiveMemberRow, MemberAction, MemberTag, SheetError } from './LiveMemberRow';
import { LivePresenters } from './LivePresenters';

interface NativeImLivePresentersSheetProps {
  roomId: string;
  /**
   * The creator's row carries a tag in place of the button, so this sheet offers no way to change
   * the creator's role.
   */
  creatorUserId: string;
  /** Guests have seats of their own: whoever loses a host's seat may find those taken. */
  reservedGuestSeats: boolean;
  onClose: () => void;
}

/** Chooses the room's hosts. Open as long as it is mounted. */
export function NativeImLivePresentersSheet(props: NativeImLivePresentersSheetProps) {
  const { roomId, creatorUserId, onClose } = props;
  const t = useT();
  const isCurrent = useNativeImOperationScope(`live-presenters:${roomId}`);
  // The object has to keep its identity between renders: the effect below depends on it, and a new
  // one for each render would load again each time.
  const presenters = useScopedObject(
    isCurrent,
    () =>
      new LivePresenters(roomId, creatorUserId, {
        isCurrent,
        list: listImLivePresenters,
        update: updateImLivePresenter,
        readPresence: getImLivePresence,
      }),
  );
  const state = useSyncExternalStore(presenters.subscribe, presenters.getState);
  // The cleanup keeps hold of the object it was made for, so when another one takes over, the old
  // one is dropped and the new one loads.
  useEffect(() => {
    void presenters.load();
    return () => presenters.drop();
  }, [presenters]);
  const { memberIds, presenterIds, limit, busyUserId, error } = state;
  const profiles = useLiveProfiles(memberIds);
  const candidates = memberIds.filter((userId) => !presenterIds.includes(userId));
  // With a limit of 3, two hosts leave room for one more and three do not. Should the limit ever
  // lie below the number of hosts, the room still counts as full.
  const isFull = presenterIds.length >= limit;

  // A change under way disables the buttons of all rows, while only the row concerned shows as
  // busy. A full room blocks granting but leaves revoking open, which is how a place becomes free.
  const renderMember = (userId: string) => {
    const isPresenter = presenterIds.includes(userId);
    const profile = profiles.get(userId);
    // Without a name the last six characters of the id stand in: 'user00123456' becomes '123456'.
    const name = personName(profile) || userId.slice(-6);
    // The key is also a stem: with 'Short' added it gives the visible label, and alone it gives
    // the spoken one, which includes the name.
    const action = isPresenter ? 'social.livePresenterRevoke' : 'social.livePresenterGrant';
    return (
      <LiveMemberRow
        key={userId}
        avatar={<LiveAvatar userId={userId} name={name} profile={profile} size={40} />}
        name={name}
        caption={t(isPresenter ? 'social.liveHostRole' : 'social.liveRoomMember')}
      >
        {userId === creatorUserId ? (
          <MemberTag label={t('social.liveCreatorRole')} />
        ) : (
          <MemberAction
            label={t(`${action}Short`)}
            accessibilityLabel={t(action, { name })}
            disabled={busyUserId !== null || (!isPresenter && isFull)}
            busy={busyUserId === userId}
            onPress={() => void presenters.toggle(userId)}
          />
        )}
      </LiveMemberRow>
    );
  };
  // When the second part is empty, join leaves a space at the end, which trim takes off below.
  const hint = [
    t('social.livePresentersHint'),
    props.reservedGuestSeats ? t('social.livePresenterRevokeFullGuestSeats') : '',
  ];
  // The lists are held back while loading, and after a failure that left no members to show. If
  // members are known, an error appears above the lists and they stay usable.
  return (
    <SheetShell isOpen onClose={onClose}>
      <SheetHeader title={t('social.livePresentersManage')} onClose={onClose} />
      <View className="gap-[10px] px-[16px] pt-[10px]">
        <View className="flex-row gap-[10px] rounded-[14px] bg-brand-action-surface p-[12px]">
          <Icon as={ShieldCheck} size={18} />
          <Text size="sm" className="flex-1 text-fg-secondary">
            {hint.join(' ').trim()}
          </Text>
        </View>
        {state.isLoading ? <Spinner /> : null}
        <SheetError error={error} />
        {state.isLoading || (error && memberIds.length === 0) ? null : (
          <>
            <Text accessibilityRole="header" bold>
              {t('social.livePresentersTitle', { count: presenterIds.length, limit })}
            </Text>
            <View>{presenterIds.map(renderMember)}</View>
            <Text accessibilityRole="header" bold>
              {t('social.livePresenterCandidates')}
            </Text>
            {isFull ? (
              <Text size="sm" className="text-fg-secondary">
                {t('social.livePresentersFull')}
              </Text>
            ) : null}
            <View>{candidates.map(renderMember)}</View>
            {candidates.length === 0 && !error ? (
              <Text size="sm" className="text-fg-muted">
                {t('social.livePresenterCandidatesEmpty')}
              </Text>
            ) : null}
          </>
        )}
      </View>
    </SheetShell>
  );
}
