/*
 * Draws the cells of a live room's seats, taken or empty, each in a full and a collapsed size. For
 * a taken seat describeSeat gives the microphone state, role and status, and seatName the name;
 * the cell passes them to the circle with avatar and badge, and to the lines of text below. What a
 * press does follows from the callbacks given and from the seat's own permission. Collapsing drops
 * the visible texts but leaves the label for screen readers as it is.
 */
import Mic from 'lucide-react-native/icons/mic';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LiveAvatar } from '../LiveAvatar';
import type { LiveSeat } from '../liveSeat';
import { NativeImLiveSeatMic } from '../NativeImLiveSeatMic';
import { NativeImLiveSelfSeatTag } from '../NativeImLiveSelfSeatTag';
import { useLiveSelfSeatAccent } from '../useLiveSelfSeatAccent';
import { describeSeat } from './describeSeat';
import { seatName } from './seatCounts';

interface LiveSeatCellProps {
  seat: LiveSeat;
  isOwn: boolean;
  /** On air and not paused: only then microphones mean anything. */
  isLive: boolean;
  collapsed: boolean;
  /**
   * Both callbacks should keep their identity between renders, or memo can't spare the cell a new
   * one.
   */
  onRemoveSeat?: (userId: string) => unknown;
  onOpenUser?: (userId: string) => unknown;
}

/** Somebody's seat. A press opens their profile, a long one takes them off it. */
export const LiveSeatCell = memo(function LiveSeatCell(props: LiveSeatCellProps) {
  const { seat, isOwn, collapsed, onOpenUser, onRemoveSeat } = props;
  const t = useT();
  const { mic, role, status } = describeSeat(seat, props.isLive);
  const name = seatName(seat);
  // Stays undefined without a handler, so that open also tells whether there is anything to open.
  const open = onOpenUser && (() => onOpenUser(seat.userId));
  const remove =
    onRemoveSeat && seat.canDisconnect === true ? () => onRemoveSeat(seat.userId) : undefined;
  // A long press is set only where the plain one already opens the profile. With remove alone the
  // plain press removes, and with neither the cell is disabled.
  const longPress = open && remove;
  // Parts that don't apply are false or undefined and get filtered out before joining, so no
  // separator is left without a text.
  const label = [name, isOwn && t('social.liveSeatSelf'), t(role), status && t(status)];
  const openHint = open && t('social.liveViewProfile', { name });
  // The hint speaks of the plain press: the profile if that can be opened, otherwise the removal.
  // An open microphone is left out of the visible role line, though its status stays in the label.
  return (
    <Pressable
      disabled={!open && !remove}
      accessibilityLabel={label.filter(Boolean).join(' · ')}
      accessibilityHint={openHint ?? (remove && t('social.liveManageSeatHint'))}
      accessibilityActions={
        longPress && [{ name: 'longpress', label: t('social.liveManageSeatHint') }]
      }
      onAccessibilityAction={({ nativeEvent }) => {
        // Gives screen readers a named way to the long press; the action is listed only when there
        // is one.
        if (nativeEvent.actionName === 'longpress') longPress?.();
      }}
      onPress={open ?? remove}
      onLongPress={longPress}
      style={styles.cell}
    >
      <SeatCircle {...props} mic={mic} name={name} />
      {collapsed ? null : (
        <>
          <Text size="xs" numberOfLines={1}>
            {name}
          </Text>
          <SeatRole
            text={[t(role), status && status !== 'social.liveMicOpenState' && t(status)]}
            mic={mic}
          />
        </>
      )}
    </Pressable>
  );
});

interface SeatCircleProps extends LiveSeatCellProps {
  /**
   * Taken from describeSeat's result, so the type follows when that changes.
   */
  mic: ReturnType<typeof describeSeat>['mic'];
  name: string;
}

function SeatCircle({ seat, isOwn, collapsed, mic, name }: SeatCircleProps) {
  const brand = useBrandTokens();
  const own = useLiveSelfSeatAccent();
  const isSpeaking = mic === 'social.liveSpeakingRole';
  // The circles measure 48 and 29 points, which leaves 2 around an avatar of 44 or 25. That is
  // just the width of the thickest border, so a change of border moves nothing.
  const size = collapsed ? 25 : 44;
  const badge = collapsed ? 15 : 17;
  // The viewer's own accent goes before the speaking colour; on their seat only the badge and the
  // role line turn when they speak.
  const border = isOwn ? own : isSpeaking ? brand.safetyAccent : brand.sheetBorder;
  return (
    <View
      style={[
        collapsed ? styles.smallCircle : styles.circle,
        { borderColor: border, borderWidth: isOwn || isSpeaking ? 2 : StyleSheet.hairlineWidth },
      ]}
    >
      <LiveAvatar
        userId={seat.userId}
        name={name}
        profile={seat.profile}
        size={size}
        borderRadius={size / 2}
      />
      {isOwn ? (
        <View style={styles.ownTag}>
          <NativeImLiveSelfSeatTag compact={collapsed} />
        </View>
      ) : null}
      {mic ? (
        <View
          style={[
            styles.badge,
            {
              width: badge,
              height: badge,
              backgroundColor: isSpeaking ? brand.safetyAccent : brand.cancelSurface,
            },
          ]}
        >
          <NativeImLiveSeatMic
            state={mic}
            size={collapsed ? 8 : 10}
            color={isSpeaking ? brand.onGradient : brand.textSecondary}
          />
        </View>
      ) : null}
    </View>
  );
}

interface SeatRoleProps {
  text: readonly (string | false | undefined)[];
  mic: SeatCircleProps['mic'];
}

function SeatRole({ text, mic }: SeatRoleProps) {
  const { safetyAccent, errorAccent } = useBrandTokens();
  // Left undefined for an open or absent microphone, so that the colour from the class name holds.
  const color =
    mic === 'social.liveSpeakingRole'
      ? safetyAccent
      : mic === 'social.liveMutedState'
        ? errorAccent
        : undefined;
  return (
    <Text
      size="2xs"
      numberOfLines={2}
      className="text-center text-fg-muted"
      style={color ? { color } : null}
    >
      {text.filter(Boolean).join(' · ')}
    </Text>
  );
}

/**
 * Uses the same cell and circle styles as a taken seat, so a seat keeps its circle size when
 * somebody sits down. It takes no presses, and accessible makes it a single stop for screen
 * readers.
 */
export function EmptySeatCell({ collapsed }: { collapsed: boolean }) {
  const t = useT();
  const { pageBg, sheetBorder, textTertiary } = useBrandTokens();
  return (
    <View accessible accessibilityLabel={t('social.liveEmptySeat')} style={styles.cell}>
      <View
        style={[
          collapsed ? styles.smallCircle : styles.circle,
          {
            backgroundColor: pageBg,
            borderColor: sheetBorder,
            borderWidth: StyleSheet.hairlineWidth,
          },
        ]}
      >
        <Icon as={Mic} size={collapsed ? 13 : 21} color={textTertiary} />
      </View>
      {collapsed ? null : (
        <>
          <Text size="xs" numberOfLines={1} className="text-fg-muted">
            {t('social.liveEmptySeat')}
          </Text>
          <Text size="2xs" numberOfLines={1} className="text-fg-muted">
            {t('social.liveWaitingSeat')}
          </Text>
        </>
      )}
    </View>
  );
}

/**
 * Without as const both values would widen to string, which the style types don't accept once this
 * is spread.
 */
const circle = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The badge's radius of 9 is more than half of either badge size, 15 or 17, so one value makes
 * both round.
 */
const styles = StyleSheet.create({
  cell: { alignItems: 'center', gap: 2 },
  circle: { ...circle, width: 48, height: 48, borderRadius: 24 },
  smallCircle: { ...circle, width: 29, height: 29, borderRadius: 14.5 },
  ownTag: { position: 'absolute', left: -6, top: -4 },
  badge: { ...circle, position: 'absolute', right: -3, bottom: -3, borderRadius: 9 },
});
