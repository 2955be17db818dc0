/*
 * Draws one avatar frame as a row to choose from, with a preview, its name and how it is or can be
 * earned. Which frame is selected or busy is decided by the parent; the row only reports a press.
 * Its status text serves both the second line and the screen reader label.
 */
import '@/ui/i18n/messages/socialGathering';
import '@/ui/i18n/messages/socialHub';
import Check from 'lucide-react-native/icons/check';
import Crown from 'lucide-react-native/icons/crown';
import Lock from 'lucide-react-native/icons/lock';
import { View } from 'react-native';
import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import type { SocialFrame } from '../socialStatus';
import { socialGatheringStyles as styles } from './socialGatheringStyles';

interface SocialGatheringFrameRowProps {
  frame: SocialFrame;
  selected: boolean;
  /** It is being put on. */
  busy: boolean;
  /**
   * Called only for an unlocked frame that isn't busy, as the row is disabled otherwise.
   */
  onPress: () => void;
  /**
   * The last row draws no divider below it.
   */
  last: boolean;
}

export function SocialGatheringFrameRow(props: SocialGatheringFrameRowProps) {
  const { frame, selected, busy, last } = props;
  const t = useT();
  const { primaryBorder, sheetBorder } = useBrandTokens();
  const status = describeFrame(frame, t);
  // A selected frame stays pressable, so the parent has to cope with a press on the one already
  // worn.
  const disabled = !frame.unlocked || busy;
  // The mark at the end is chosen in order: a spinner while busy, then a check if selected, then a
  // crown or a lock. A frame being put on thus shows the spinner even if it is selected.
  return (
    <Pressable
      accessibilityLabel={`${frame.name}, ${status}`}
      accessibilityState={{ selected, busy, disabled }}
      aria-selected={selected}
      disabled={disabled}
      className="active:opacity-70"
      style={styles.row}
      onPress={props.onPress}
    >
      <ImAvatar name={frame.name} frameKey={frame.key} size={42} />
      <View className="min-w-0 flex-1">
        <Text style={styles.rowTitle}>{frame.name}</Text>
        <Text className="text-fg-muted" style={styles.small}>
          {status}
        </Text>
      </View>
      {busy ? (
        <Spinner size="small" />
      ) : selected ? (
        <Icon as={Check} size={18} color={primaryBorder} />
      ) : (
        <Icon as={frame.unlocked ? Crown : Lock} size={18} className="text-fg-muted" />
      )}
      {last ? null : <View style={[styles.divider, { backgroundColor: sheetBorder }]} />}
    </Pressable>
  );
}

/**
 * Unlocked is tested first, so the special conditions are told only while they are unmet.
 */
function describeFrame({ key, unlocked, requiredInviteCount }: SocialFrame, t: Translate): string {
  if (unlocked) return t('social.frameUnlocked');
  // These two keys have texts of their own, as no count of invitations describes how they are
  // earned.
  if (key === 'newcomer-10d') return t('social.gatheringNewcomerLimited');
  if (key === 'legendary-top3') return t('social.gatheringTop3Only');
  return t('social.frameLocked', { count: requiredInviteCount });
}
