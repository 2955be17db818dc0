/*
 * Shows the members of a group in a sheet and lets each be made an admin of its live room or lose
 * that role. LiveAdmins holds the members, the admin ids, the search and the paging; the sheet
 * subscribes to it, draws its state and passes presses and typing back. Opening the sheet starts
 * that work and closing it drops it. The room's creator is listed with a caption but without a
 * button.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveSheets';
import '@/ui/i18n/messages/liveStage';
import { useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { ImAvatar } from '@/features/messaging-kit/ImAvatar';
import { recordText } from '@/features/messaging-kit/recordText';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { listImGroupMemberPage } from '@/im/requests/groups/members';
import { listImLiveRoomAdmins, updateImLiveRoomAdmin } from '@/im/requests/live/audience';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { LiveAdmins } from './LiveAdmins';
import { LiveMemberRow, MemberAction, SheetError } from './LiveMemberRow';

interface NativeImLiveAdminsSheetProps {
  open: boolean;
  roomId: string;
  groupId: string;
  /**
   * Used twice: LiveAdmins gets it as the owner's id, and the row of this member shows the
   * creator's role in place of an action.
   */
  creatorUserId: string;
  onClose: () => void;
}

/** Appoints members of the group to run its room. */
export function NativeImLiveAdminsSheet(props: NativeImLiveAdminsSheetProps) {
  const { open, roomId, groupId, creatorUserId, onClose } = props;
  const t = useT();
  const isCurrent = useNativeImOperationScope(`live-admins:${roomId}:${groupId}`);
  const admins = useScopedObject(
    isCurrent,
    () =>
      new LiveAdmins(
        { id: roomId, groupId, ownerId: creatorUserId },
        {
          isCurrent,
          listMembers: listImGroupMemberPage,
          listAdmins: listImLiveRoomAdmins,
          update: updateImLiveRoomAdmin,
        },
      ),
  );
  // Both functions are handed over without their object, as setSearch, submitSearch and loadMore
  // are further down, so they have to work without a this of the call.
  const state = useSyncExternalStore(admins.subscribe, admins.getState);
  // The cleanup runs on closing, on unmounting and when admins is replaced by another object, so
  // an opened one is dropped in each case before the next is opened.
  useEffect(() => {
    if (!open) return;
    admins.open();
    return () => admins.drop();
  }, [admins, open]);
  const { members, adminIds, busyUserId, isLoading } = state;

  const renderMember = (member: ImGroupMember) => {
    const { userId } = member;
    const name = memberName(member);
    // Comes from the separate list of admin ids and not from the member's record, so one change of
    // that list updates caption and button together.
    const isAdmin = adminIds.includes(userId);
    const isOwner = userId === creatorUserId;
    const role = isAdmin ? t('social.liveAdminActive') : undefined;
    // Names what a press would do, the opposite of the present state: an admin gets the revoking
    // label, anybody else the granting one.
    const action = t(isAdmin ? 'social.liveAdminRevoke' : 'social.liveAdminGrant');
    // While one member is being changed every button is disabled, but only the one whose id equals
    // busyUserId shows the spinner. For the creator the caption of that role wins, even if they
    // are among the admins too.
    return (
      <LiveMemberRow
        key={userId}
        avatar={
          <ImAvatar name={name} uri={recordText(member, 'portraitUri') || undefined} size={36} />
        }
        name={name}
        caption={isOwner ? t('social.liveCreatorRole') : role}
        isHighlighted
      >
        {isOwner ? null : (
          <MemberAction
            label={action}
            accessibilityLabel={`${name} · ${action}`}
            disabled={busyUserId !== null}
            busy={busyUserId === userId}
            onPress={() => void admins.toggle(userId)}
          />
        )}
      </LiveMemberRow>
    );
  };
  // The spinner appears only while there is nobody to show. When a further page loads, the members
  // stay in place and the button beneath them says so and takes no presses.
  return (
    <SheetShell isOpen={open} onClose={onClose}>
      <SheetHeader title={t('social.liveAdminTitle')} onClose={onClose} />
      <View className="gap-[10px] px-[16px] pt-[10px]">
        <Text size="sm" className="text-fg-secondary">
          {t('social.liveAdminsHint')}
        </Text>
        <Input>
          <InputField
            accessibilityLabel={t('social.liveAdminSearch')}
            placeholder={t('social.liveAdminSearch')}
            returnKeyType="search"
            value={state.search}
            onChangeText={admins.setSearch}
            onSubmitEditing={admins.submitSearch}
          />
        </Input>
        <SheetError error={state.error} />
        {isLoading && members.length === 0 ? <Spinner /> : null}
        <View>{members.map(renderMember)}</View>
        {state.hasMore ? (
          <Pressable
            disabled={isLoading}
            className="min-h-[48px] items-center justify-center active:opacity-70 disabled:opacity-50"
            onPress={admins.loadMore}
          >
            <Text size="sm">{t(isLoading ? 'common.loading' : 'social.liveAdminLoadMore')}</Text>
          </Pressable>
        ) : null}
      </View>
    </SheetShell>
  );
}

/**
 * Takes the first name that isn't empty, the one given in the group before the general ones.
 * Without any, the last six characters of the id serve: 'member123456' gives '123456', and an id
 * shorter than that is shown whole.
 */
function memberName(member: ImGroupMember): string {
  const names = ['groupNickname', 'nickname', 'displayName'].map((field) =>
    recordText(member, field),
  );
  return names.find(Boolean) ?? member.userId.slice(-6);
}
