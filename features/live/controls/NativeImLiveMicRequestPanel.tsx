/*
 * Shows the queue of people who ask to speak, then those who speak now, each in a row with a
 * profile button and actions. It keeps no state: presses go up through the props, and the rows
 * change when the caller passes new lists. While the caller is busy, the actions that change the
 * queue or a speaker are turned off.
 */
import '@/ui/i18n/messages/liveStage';
import '@/ui/i18n/messages/liveRoom';
import '@/ui/i18n/messages/liveControls';
import { View } from 'react-native';
import type { ImLiveMicRequest, ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { personName } from '@/im/model/personName';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LiveAvatar } from '../stage/LiveAvatar';
import type { LiveProfiles } from '../stage/liveSeat';

export interface NativeImLiveMicRequestPanelProps {
  /**
   * May hold requests of any status; only the pending ones are counted and shown.
   */
  requests: readonly ImLiveMicRequest[];
  /** Who speaks now, but for the room's owner. */
  hosts: readonly ImLiveRoomHost[];
  /**
   * Looked up by user id. A person without a profile still gets a row, named from the id.
   */
  profiles: LiveProfiles;
  /**
   * Turns off clearing, approving, rejecting, microphone changes and disconnecting. Inviting and
   * opening a profile stay possible.
   */
  busy: boolean;
  onReview: (request: ImLiveMicRequest, action: 'approve' | 'reject') => unknown;
  onProfile: (userId: string) => unknown;
  onDisconnect: (userId: string) => unknown;
  /**
   * The second argument is the state wanted, not the present one: a speaker who is muted now is
   * sent with false.
   */
  onMicrophoneChange: (userId: string, muted: boolean) => unknown;
  onClear: () => unknown;
  onInvite: () => unknown;
}

/** Who wants to speak, and who does. */
export function NativeImLiveMicRequestPanel(props: NativeImLiveMicRequestPanelProps) {
  // The two permissions on a host default in opposite ways. The microphone button needs
  // canChangeMicrophone to be exactly true and a known mute state, while the disconnect button
  // goes away only when canDisconnect is exactly false. A host with neither field set can
  // therefore be disconnected but not muted.
  const { requests, hosts, profiles, busy, onProfile } = props;
  const t = useT();
  // The colour follows what a press will do: the safety accent approves or allows a microphone,
  // the error accent rejects, blocks or disconnects.
  const { safetyAccent, errorAccent } = useBrandTokens();
  // The title's count, the empty text and the clear button all read this list, so they agree:
  // three requests with one pending count as 1, and clearing is possible.
  const pending = requests.filter(({ status }) => status === 'pending');
  return (
    <View>
      <View className="flex-row flex-wrap items-center">
        <Text accessibilityRole="header" bold className="min-w-0 flex-1">
          {t('social.liveQueueTitle', { count: pending.length })}
        </Text>
        <PanelAction label={t('social.liveInviteAction')} onPress={props.onInvite} />
        <PanelAction
          label={t('social.liveQueueClear')}
          disabled={busy || pending.length === 0}
          onPress={props.onClear}
        />
      </View>
      {pending.length === 0 ? (
        <Text size="sm" className="pb-[8px] text-fg-muted">
          {t('social.liveQueueEmpty')}
        </Text>
      ) : null}
      {pending.map((request) => (
        <View key={request.id} className="flex-row flex-wrap items-center">
          <Identity userId={request.userId} profiles={profiles} onPress={onProfile} />
          <PanelAction
            label={t('social.liveApprove')}
            color={safetyAccent}
            disabled={busy}
            onPress={() => props.onReview(request, 'approve')}
          />
          <PanelAction
            label={t('social.liveReject')}
            color={errorAccent}
            disabled={busy}
            onPress={() => props.onReview(request, 'reject')}
          />
        </View>
      ))}
      {hosts.length > 0 ? (
        <Text accessibilityRole="header" bold className="pb-[4px] pt-[12px]">
          {t('social.liveConnectedSpeakers', { count: hosts.length })}
        </Text>
      ) : null}
      {hosts.map(({ userId, microphoneMuted, canChangeMicrophone, canDisconnect }) => (
        <View key={userId} className="flex-row flex-wrap items-center">
          <Identity userId={userId} profiles={profiles} onPress={onProfile} />
          {microphoneMuted !== undefined && canChangeMicrophone === true ? (
            <PanelAction
              label={t(
                microphoneMuted ? 'social.liveAllowMicrophone' : 'social.liveBlockMicrophone',
              )}
              color={microphoneMuted ? safetyAccent : errorAccent}
              disabled={busy}
              onPress={() => props.onMicrophoneChange(userId, !microphoneMuted)}
            />
          ) : null}
          {canDisconnect === false ? null : (
            <PanelAction
              label={t('social.liveMicEnd')}
              color={errorAccent}
              disabled={busy}
              onPress={() => props.onDisconnect(userId)}
            />
          )}
        </View>
      ))}
    </View>
  );
}

interface IdentityProps {
  userId: string;
  profiles: LiveProfiles;
  /**
   * Gets the user id back, so one handler serves all rows.
   */
  onPress: (userId: string) => unknown;
}

/**
 * The wide left part of a row, pressed as one piece. The same name goes to the text, the avatar
 * and the spoken label.
 */
function Identity({ userId, profiles, onPress }: IdentityProps) {
  const t = useT();
  const profile = profiles.get(userId);
  // Uses || so that an empty name or address also falls through to the next choice. The last
  // resort is the end of the id: "user-123456" gives "123456", and an id shorter than six
  // characters is shown whole.
  const name = personName(profile) || profile?.address || userId.slice(-6);
  return (
    <Pressable
      accessibilityLabel={t('social.liveViewProfile', { name })}
      className="min-h-[48px] min-w-[120px] flex-1 flex-row items-center gap-[10px] active:opacity-70"
      onPress={() => onPress(userId)}
    >
      <LiveAvatar userId={userId} name={name} profile={profile} size={32} />
      <Text numberOfLines={1} className="min-w-0 flex-1">
        {name}
      </Text>
    </Pressable>
  );
}

interface PanelActionProps {
  label: string;
  /**
   * Without it the text keeps its default colour.
   */
  color?: string;
  disabled?: boolean;
  onPress: () => unknown;
}

/**
 * A text button that calls its handler without the press event, so handlers can't come to depend
 * on it. The minimum size of 48 keeps short words easy to hit.
 */
function PanelAction({ label, color, disabled = false, onPress }: PanelActionProps) {
  return (
    <Pressable
      disabled={disabled}
      accessibilityState={{ disabled }}
      className="min-h-[48px] min-w-[48px] items-center justify-center px-[8px] active:opacity-70"
      style={{ opacity: disabled ? 0.45 : 1 }}
      onPress={() => onPress()}
    >
      <Text size="sm" bold style={color ? { color } : null}>
        {label}
      </Text>
    </Pressable>
  );
}
