/*
 * Draws the bar at the top of a chat: back button, avatar, title with a context line, connection
 * indicator and, if there is something to open, a settings button. What describes the chat is
 * gathered into one subject and handed whole to the title and context components. The avatar is
 * put together here, because a channel topic may replace the group's picture and name.
 */
import '@/ui/i18n/messages/messagingChat';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../messaging-kit/ImAvatar';
import type { ChatHeaderSubject } from './header/chatHeaderSubject';
import { HeaderContext } from './header/HeaderContext';
import { HeaderTitle } from './header/HeaderTitle';

interface NativeImChatHeaderProps extends ChatHeaderSubject {
  portraitUri?: string;
  /** Stands in for a picture. */
  address?: string;
  topInset: number;
  onBack: () => void;
  /**
   * Left out, the button vanishes instead of being disabled.
   */
  onSettings?: () => void;
  connectionIndicator: ReactNode;
}

/**
 * Least space above the row where the screen has no inset: an inset of 0 gives 10, one of 47 stays
 * 47.
 */
const MIN_TOP = 10;
const AVATAR_SIZE = 32;

/** Whom the open chat is with, and where in a group. */
export function NativeImChatHeader(props: NativeImChatHeaderProps) {
  // Everything not picked out here becomes the subject, so a new field of ChatHeaderSubject
  // reaches the title and the context without a change in this component.
  const { topInset, onBack, onSettings, connectionIndicator, ...subject } = props;
  const { kind, title, channelTopic, online } = subject;
  const t = useT();
  // The page colour also draws the ring of the presence dot, which makes the dot look cut out of
  // the avatar. The dot is left out if online is undefined, as unknown is not the same as offline.
  const { pageBg, sheetBorder, safetyAccent, warningAccent } = useBrandTokens();
  // A legacy default topic is treated as none, so the avatar shows the group itself. This affects
  // the avatar alone: the title and context components still get the unfiltered channelTopic in
  // the subject. A topic without a portrait of its own borrows the group's picture but keeps its
  // own title as the name.
  const topic = channelTopic?.legacyDefault ? undefined : channelTopic;
  return (
    <View
      style={[
        styles.header,
        {
          paddingTop: Math.max(topInset, MIN_TOP),
          backgroundColor: pageBg,
          borderBottomColor: sheetBorder,
        },
      ]}
    >
      <HeaderButton icon={ArrowLeft} label={t('common.back')} onPress={onBack} />
      <View>
        <ImAvatar
          kind={kind === 'group' ? 'group' : 'user'}
          uri={topic?.profile?.portraitUri ?? subject.portraitUri}
          name={topic?.title ?? title}
          fallbackAddress={subject.address}
          size={AVATAR_SIZE}
        />
        {kind === 'private' && online !== undefined ? (
          <View
            style={[
              styles.presence,
              { borderColor: pageBg, backgroundColor: online ? safetyAccent : warningAccent },
            ]}
          />
        ) : null}
      </View>
      <View style={styles.body}>
        <HeaderTitle {...subject} />
        <HeaderContext {...subject} />
      </View>
      {connectionIndicator}
      {onSettings ? (
        <HeaderButton icon={Ellipsis} label={t('social.chatSettingsTitle')} onPress={onSettings} />
      ) : null}
    </View>
  );
}

interface HeaderButtonProps {
  icon: IconGlyph;
  label: string;
  onPress: () => void;
}

/**
 * The label is the button's only name for screen readers, since it shows nothing but an icon.
 */
function HeaderButton({ icon, label, onPress }: HeaderButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      className="active:opacity-70"
      style={styles.button}
      onPress={onPress}
    >
      <Icon as={icon} size={21} />
    </Pressable>
  );
}

/**
 * The presence dot is 13 wide including a ring of 2 on each side, which leaves 9 for the colour;
 * half of 13 as the radius makes it round. In the body, minWidth 0 lets a long title shrink
 * instead of pushing the buttons out.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    paddingBottom: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  button: {
    width: 38,
    minHeight: MIN_TOUCH_TARGET_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  /** A dot with a ring around it; the line under the name says the same. */
  presence: {
    position: 'absolute',
    right: -3,
    bottom: -3,
    width: 13,
    height: 13,
    borderRadius: 6.5,
    borderWidth: 2,
  },
  body: { flex: 1, minWidth: 0 },
});
