/*
 * Draws the head of a member's page and leads from its menu to a confirmed change. A press on a
 * menu item closes the menu and stores a request, the action sheet asks about that request, and
 * the confirmed answer goes to the update function of the given moderation. The same clock value
 * decides the mute card, the wording of the menu and whether an open question still fits. Rights,
 * errors and the busy flag come from the moderation, while the header itself holds just the open
 * menu and the pending request.
 */
import BellOff from 'lucide-react-native/icons/bell-off';
import Bell from 'lucide-react-native/icons/bell-ring';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { type ReactNode, useState } from 'react';
import {
  effectiveGroupMemberMute,
  groupMemberMuteStatus,
} from '@/im/model/groups/memberPermissions';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useAppToast } from '@/ui/toast/useAppToast';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImDetailHeader } from '../../messaging-kit/ImDetailHeader';
import type { GroupMemberActionRequest } from './groupMemberAction';
import { MemberMenu, type MemberMenuItem } from './MemberMenu';
import { MuteCard } from './MuteCard';
import type { MemberModeration } from './memberModeration';
import { memberShownName } from './memberShownName';
import { NativeImGroupMemberActionSheet } from './NativeImGroupMemberActionSheet';
import { useMuteClock } from './useMuteClock';

interface MemberHeaderProps {
  moderation: MemberModeration;
  scope: 'group' | 'channel';
  /** Stands in the menu before what is done about the member. */
  firstItem?: MemberMenuItem;
  /** Stands under the header. */
  children?: ReactNode;
}

/** The head of a profile page that was opened from a group. */
export function MemberHeader({ moderation, scope, firstItem, children }: MemberHeaderProps) {
  // These are read anew on each render, so a right that is lost while the menu or the sheet is
  // open takes effect at once.
  const { canMute, canKick, busy, error } = moderation;
  const t = useT();
  const toast = useAppToast();
  const { errorAccent } = useBrandTokens();
  const [isMenuOpen, setMenuOpen] = useState(false);
  const [request, setRequest] = useState<GroupMemberActionRequest | null>(null);
  // One moment for the whole render: the member, the status and the question are judged by the
  // same time and can't contradict each other.
  const now = useMuteClock(moderation.member);
  const member = effectiveGroupMemberMute(moderation.member, now);
  const status = groupMemberMuteStatus(member, now);
  const isMuted = member?.muted === true;
  // The caller's own item is enough to show the menu button, even for a viewer who may neither
  // mute nor kick.
  const isManageable = canMute || canKick || firstItem !== undefined;

  // The mute ended meanwhile, or somebody else was quicker.
  const isOutdated = request?.action === 'mute' && (request.member.muted === true) !== isMuted;
  // Setting state during render makes React render again straight away. Asked with muted true and
  // now false, the request is dropped; the next render has no request, so this doesn't loop. A
  // kick doesn't depend on the mute and stays.
  if (isOutdated) setRequest(null);
  // Without a request this yields canKick, which has no effect because the sheet then gets null
  // either way.
  const isAllowed = request?.action === 'mute' ? canMute : canKick;

  // The menu is closed before the next step, so that the menu and the question aren't both open.
  const leaveMenu = (next: () => void) => {
    setMenuOpen(false);
    next();
  };
  // Muting and unmuting share the action 'mute'. Which of them is meant follows from the muted
  // flag of the member stored in the request, so that member must be the one judged by the clock,
  // not the raw record.
  const choose = (action: 'mute' | 'kick') => {
    if (!member || busy) return;
    leaveMenu(() => setRequest({ action, member, name: memberShownName(member) }));
  };
  // The request is dropped before waiting, which closes the sheet at once and leaves nothing to
  // confirm twice. The toast appears when update gives true; after false the header stays as the
  // moderation describes it.
  const confirm = async (asked: GroupMemberActionRequest, minutes?: number) => {
    setRequest(null);
    if (await moderation.update(asked, minutes)) {
      toast.show({ message: t('common.success'), action: 'success' });
    }
  };
  const muteItem = {
    label: t(isMuted ? 'social.groupUnmuteTitle' : 'social.groupMuteDurationTitle'),
    icon: isMuted ? Bell : BellOff,
    disabled: busy,
    onPress: () => choose('mute'),
  };
  const kickItem = {
    label: t('social.groupKickTitle'),
    icon: Trash2,
    danger: true,
    disabled: busy,
    onPress: () => choose('kick'),
  };
  // The order here is the order on screen: the caller's item, then the mute, then the kick. The
  // caller's item is copied with a new onPress so that it closes the menu as well.
  const items: MemberMenuItem[] = [];
  if (firstItem) items.push({ ...firstItem, onPress: () => leaveMenu(firstItem.onPress) });
  if (canMute) items.push(muteItem);
  if (canKick) items.push(kickItem);
  return (
    <>
      <ImDetailHeader
        compact
        title={t('social.contactsUpgradeProfileTitle')}
        right={
          isManageable ? (
            <Pressable
              accessibilityLabel={t('social.groupMemberManage')}
              disabled={busy}
              className="h-[44px] w-[44px] items-center justify-center active:opacity-60 disabled:opacity-40"
              onPress={() => setMenuOpen(true)}
            >
              <Icon as={Ellipsis} size={20} />
            </Pressable>
          ) : null
        }
      />
      {children}
      {status ? <MuteCard status={status} /> : null}
      {error ? (
        <Pressable
          accessibilityLiveRegion="polite"
          disabled={busy}
          className="min-h-[44px] justify-center px-[16px] active:opacity-60 disabled:opacity-40"
          onPress={moderation.reload}
        >
          <Text size="sm" className="text-center" style={{ color: errorAccent }}>
            {`${t(error)} · ${t('common.retry')}`}
          </Text>
        </Pressable>
      ) : null}
      <MemberMenu
        isOpen={isMenuOpen && isManageable}
        caption={scope === 'channel' ? t('channelModeration.scope') : undefined}
        items={items}
        onClose={() => setMenuOpen(false)}
      />
      <NativeImGroupMemberActionSheet
        pending={isAllowed && !isOutdated ? request : null}
        scope={scope}
        onClose={() => setRequest(null)}
        onConfirm={(asked, minutes) => void confirm(asked, minutes)}
      />
    </>
  );
}
