/*
 * Draws one person in a live room with avatar, name and role, and opens the profile on a tap.
 * Where the seat permits it, a second button unfolds actions for the microphone and the seat. The
 * row keeps no state: the parent says whether it is unfolded or busy, and taps are reported
 * through callbacks. The seat's permissions are reduced to two values, which decide both whether
 * the manage button appears and which actions are offered.
 */
import '@/ui/i18n/messages/liveDirectory';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { View } from 'react-native';
import { personName } from '@/im/model/personName';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LiveAvatar } from '../stage/LiveAvatar';
import type { LiveParticipant } from '../stage/liveParticipant';

/**
 * The results are `unknown` because the row ignores them. An asynchronous callback is accepted
 * too, but it has to deal with its own failures.
 */
export interface ParticipantRowActions {
  onOpenUser: (userId: string) => unknown;
  /**
   * `muted` is the state wanted, not the present one.
   */
  onMicrophoneChange: (userId: string, muted: boolean) => unknown;
  /**
   * Called at the first tap; the row itself asks for no confirmation.
   */
  onDisconnect: (userId: string) => unknown;
}

interface ParticipantRowProps extends ParticipantRowActions {
  participant: LiveParticipant;
  profile: NativeImProfile | undefined;
  isExpanded: boolean;
  /**
   * Disables the seat actions only. Opening the profile and folding the row still work.
   */
  isBusy: boolean;
  /**
   * Receives the state wanted; the row unfolds only when the parent passes it back as
   * `isExpanded`.
   */
  onExpand: (isExpanded: boolean) => void;
}

/**
 * The Record type demands a text for each role, so a role added to LiveParticipant does not
 * compile until it has one here.
 */
const ROLES: Readonly<Record<LiveParticipant['role'], MessageKey>> = {
  creator: 'social.liveCreatorRole',
  presenter: 'social.liveHostRole',
  cohost: 'social.liveCohostRole',
  audience: 'social.liveRoomMember',
};

/** Somebody in the room. Those with a seat can be managed, where the service allows it. */
export function ParticipantRow(props: ParticipantRowProps) {
  const { participant, profile, isExpanded, isBusy, onExpand } = props;
  const { userId, role, seat } = participant;
  const t = useT();
  const { accentHighlight, errorAccent } = useBrandTokens();
  // Without a name the last eight characters of the id are shown: 'member0012345678' becomes
  // '12345678'.
  const name = personName(profile) || userId.slice(-8);
  // Affects only the colour of the role text; a cohost is drawn in the same colour as the
  // audience.
  const isHost = role === 'creator' || role === 'presenter';
  // Has three values: undefined when the microphone may not be changed, or else whether it is
  // muted. The tests below must therefore compare with undefined, as a plain truth test would take
  // an unmuted microphone for one that cannot be managed. For false, the button offers blocking
  // and reports true.
  const isMuted = seat?.canChangeMicrophone === true ? seat.microphoneMuted : undefined;
  // No seat, or a seat without this permission, counts as no. It does not depend on the microphone
  // permission, so either one alone brings up the manage button.
  const canRemove = seat?.canDisconnect === true;
  return (
    <View className="border-b border-brand-safety-card-border/40">
      <View className="min-h-[60px] flex-row items-center gap-[8px]">
        <Pressable
          accessibilityLabel={name}
          accessibilityHint={t('social.liveViewProfile', { name })}
          className="min-h-[60px] min-w-0 flex-1 flex-row items-center gap-[12px] active:opacity-70"
          onPress={() => props.onOpenUser(userId)}
        >
          <LiveAvatar userId={userId} name={name} profile={profile} size={36} />
          <View className="min-w-0 flex-1">
            <Text numberOfLines={1}>{name}</Text>
            <Text
              size="xs"
              className="text-fg-muted"
              style={isHost ? { color: accentHighlight } : null}
            >
              {t(ROLES[role])}
            </Text>
          </View>
          <Icon as={ChevronRight} size={16} />
        </Pressable>
        {isMuted !== undefined || canRemove ? (
          <Pressable
            accessibilityHint={t('social.liveManageSeatHint')}
            accessibilityState={{ expanded: isExpanded }}
            className="min-h-[44px] justify-center px-[8px] active:opacity-70"
            onPress={() => onExpand(!isExpanded)}
          >
            <Text size="sm" bold>
              {t('social.liveManageShort')}
            </Text>
          </Pressable>
        ) : null}
      </View>
      {isExpanded ? (
        <View className="flex-row flex-wrap justify-end gap-[10px] pb-[8px]">
          {isMuted === undefined ? null : (
            <SeatAction
              label={t(isMuted ? 'social.liveAllowMicrophone' : 'social.liveBlockMicrophone')}
              disabled={isBusy}
              onPress={() => props.onMicrophoneChange(userId, !isMuted)}
            />
          )}
          {canRemove ? (
            <SeatAction
              label={t('social.liveParticipantRemoveSeat')}
              color={errorAccent}
              disabled={isBusy}
              onPress={() => props.onDisconnect(userId)}
            />
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

interface SeatActionProps {
  label: string;
  /**
   * Left out, the text keeps the colour that Text gives it.
   */
  color?: string;
  disabled: boolean;
  onPress: () => void;
}

function SeatAction({ label, color, disabled, onPress }: SeatActionProps) {
  return (
    <Pressable
      disabled={disabled}
      className="min-h-[44px] justify-center rounded-[12px] bg-brand-action-surface px-[14px] active:opacity-70 disabled:opacity-50"
      onPress={onPress}
    >
      <Text size="sm" style={color ? { color } : null}>
        {label}
      </Text>
    </Pressable>
  );
}
