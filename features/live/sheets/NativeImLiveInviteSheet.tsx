/*
 * Offers the people present in a live room, apart from its hosts, to be invited to the microphone.
 * LiveInvitations reads who is there and remembers who was invited; the sheet subscribes to it,
 * looks up the profiles and takes out the hosts while rendering. A press on a row goes to
 * invite(), and the changed state comes back as a spinner or as the label of a sent invitation.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveSheets';
import { useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { recordText } from '@/features/messaging-kit/recordText';
import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { personName } from '@/im/model/personName';
import { inviteImLiveMic } from '@/im/requests/live/microphones';
import { getImLivePresence } from '@/im/requests/live/rooms';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import { LiveAvatar } from '../stage/LiveAvatar';
import { useLiveProfiles } from '../stage/useLiveProfiles';
import { LiveInvitations } from './LiveInvitations';
import { LiveMemberRow, MemberAction, SheetError } from './LiveMemberRow';

interface NativeImLiveInviteSheetProps {
  open: boolean;
  roomId: string;
  /** Whoever speaks already isn't offered. */
  hosts: readonly Pick<ImLiveRoomHost, 'userId'>[];
  onClose: () => void;
}

export function NativeImLiveInviteSheet(props: NativeImLiveInviteSheetProps) {
  const { open, roomId, hosts, onClose } = props;
  const t = useT();
  // LiveInvitations leaves this id out of the people it lists, so users aren't offered an
  // invitation to themselves.
  const userId = useNativeImSelector((state) => state.payload?.userId) ?? '';
  const isCurrent = useNativeImOperationScope(`live-invite:${roomId}`);
  const invitations = useScopedObject(
    isCurrent,
    () =>
      new LiveInvitations(roomId, userId, {
        isCurrent,
        readPresence: getImLivePresence,
        invite: inviteImLiveMic,
      }),
  );
  const state = useSyncExternalStore(invitations.subscribe, invitations.getState);
  // Each opening forgets the earlier marks and reads again who is present. The cleanup has to call
  // close() and not just drop the work, since close() also raises the counter that keeps a late
  // answer from marking somebody in the next opening.
  useEffect(() => {
    if (!open) return;
    invitations.open();
    return () => invitations.close();
  }, [invitations, open]);
  const { presentIds, invitedIds, busyUserId } = state;
  const profiles = useLiveProfiles(presentIds);
  // Worked out at every render and not stored, so somebody who becomes a host while the sheet is
  // open leaves the list at once: present a, b, c with host b gives a, c.
  const candidates = presentIds.filter((one) => !hosts.some((host) => host.userId === one));

  const renderCandidate = (candidateId: string) => {
    const profile = profiles.get(candidateId);
    // The address from the profile stands in where personName finds nothing to show.
    const name = personName(profile) || recordText(profile, 'address');
    // Keeps this person's button disabled for the rest of the opening, while busyUserId disables
    // all buttons only as long as one request runs.
    const isInvited = invitedIds.includes(candidateId);
    return (
      <LiveMemberRow
        key={candidateId}
        avatar={<LiveAvatar userId={candidateId} name={name} profile={profile} size={34} />}
        name={name}
      >
        <MemberAction
          label={t(isInvited ? 'social.liveInviteSent' : 'social.liveInviteAction')}
          accessibilityLabel={t('social.liveInviteNamed', { name })}
          disabled={busyUserId !== null || isInvited}
          busy={busyUserId === candidateId}
          onPress={() => void invitations.invite(candidateId)}
        />
      </LiveMemberRow>
    );
  };
  // The text for an empty list goes by the candidates and not by presentIds, so it also appears
  // when everybody present is already a host. It waits for the loading to end, so it never stands
  // beside the spinner.
  return (
    <SheetShell isOpen={open} onClose={onClose}>
      <SheetHeader title={t('social.liveInviteTitle')} onClose={onClose} />
      <View className="gap-[10px] px-[16px] pt-[10px]">
        <Text size="sm" className="text-fg-secondary">
          {t('social.liveInviteHint')}
        </Text>
        {state.isLoading ? <Spinner /> : null}
        <SheetError error={state.error} />
        {!state.isLoading && candidates.length === 0 ? (
          <Text size="sm" className="text-fg-muted">
            {t('social.liveInviteEmpty')}
          </Text>
        ) : null}
        <View>{candidates.map(renderCandidate)}</View>
      </View>
    </SheetShell>
  );
}
