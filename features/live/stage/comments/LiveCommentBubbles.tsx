/*
 * Draws one comment in either of two forms: a chat row with avatar, name and bubble, or a compact
 * line in a translucent box. Both take the same props, so that a list can use either as its row.
 * The name comes from liveCommentName, and the translated robot name steps in where that gives
 * undefined. Clock times belong to the chat form alone and come from formatters shared by the
 * whole module.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  imMessageBubbleMaxWidth,
  imMessageGeometry,
  imMessageLayoutStyles,
} from '@/features/chat-kit/imMessageGeometry';
import type { LiveComment } from '@/im/transport/liveChatrooms';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { LiveAvatar } from '../LiveAvatar';
import type { LiveProfiles } from '../liveSeat';
import { type LiveCommentRow, liveCommentName } from './liveCommentRows';

interface LiveCommentProps {
  row: LiveCommentRow;
  profiles: LiveProfiles;
}

/** As in a chat: who, when, and what. */
export function ChatComment({ row, profiles }: LiveCommentProps) {
  const { comment, showsTime } = row;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  const language = useLanguage();
  // The 28 points equal the two side paddings of 14 that the chat list puts around its rows, so
  // the two have to change together. A window of 390 points asks for the bubble width of 362. The
  // floor of 1 keeps maxWidth positive however narrow the window is.
  const maxWidth = Math.max(1, imMessageBubbleMaxWidth(useWindowDimensions().width - 28));
  const name = liveCommentName(comment, profiles) ?? t('social.liveBotName');
  const { avatarSize, avatarRadius } = imMessageGeometry;
  return (
    <View>
      {showsTime ? (
        <Text
          size="2xs"
          className="pb-[8px] text-center text-fg-muted"
          style={{ fontVariant: ['tabular-nums'] }}
        >
          {clockText(language, comment)}
        </Text>
      ) : null}
      <View style={[imMessageLayoutStyles.senderRow, { maxWidth }]}>
        <Text numberOfLines={1} className="text-[10px] leading-[14px] text-fg-muted">
          {name}
        </Text>
      </View>
      <View style={imMessageLayoutStyles.messageRow}>
        <LiveAvatar
          userId={comment.senderUserId}
          name={name}
          profile={profiles.get(comment.senderUserId)}
          size={avatarSize}
          borderRadius={avatarRadius}
        />
        <View style={[imMessageLayoutStyles.bubble, { maxWidth, backgroundColor: actionSurface }]}>
          <View
            style={[
              imMessageLayoutStyles.bubbleTail,
              imMessageLayoutStyles.bubbleTailIncoming,
              { borderRightColor: actionSurface },
            ]}
          />
          <Text className="text-[13px] leading-[19px]">{comment.text}</Text>
        </View>
      </View>
    </View>
  );
}

/** One line over the pictures. */
export function OverlayComment({ row: { comment }, profiles }: LiveCommentProps) {
  // The row's showsTime goes unread here; liveCommentRows sets it to false for video anyway.
  const t = useT();
  const name = liveCommentName(comment, profiles) ?? t('social.liveBotName');
  return (
    <OverlayBubble>
      <Text className="text-[11px] leading-[16px]">
        <Text className="text-[11px] leading-[16px] text-fg-secondary">{name}</Text> {comment.text}
      </Text>
    </OverlayBubble>
  );
}

/** Keeps a text apart from the picture, and from the caption, that it may lie over. */
export function OverlayBubble({ children }: { children: ReactNode }) {
  const { pageBg, sheetBorder } = useBrandTokens();
  return (
    <View
      style={[
        styles.overlay,
        { backgroundColor: rgbaFromHex(pageBg, 0.72), borderColor: sheetBorder },
      ]}
    >
      {children}
    </View>
  );
}

/**
 * Making an Intl.DateTimeFormat is slow, and a chat may need many times, so one is kept for each
 * language used.
 */
const formats = new Map<string, Intl.DateTimeFormat>();

function clockText(language: string, { sentAt }: LiveComment): string {
  let format = formats.get(language);
  if (!format) {
    // With h23 the hours run from 00 to 23 in each language, so that midnight reads 00 and not 24
    // or 12.
    const options = { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;
    format = new Intl.DateTimeFormat(language, options);
    formats.set(language, format);
  }
  // No time zone is set, so sentAt, in milliseconds since the epoch, is told in the device's own.
  return format.format(sentAt);
}

const styles = StyleSheet.create({
  overlay: {
    alignSelf: 'flex-start',
    maxWidth: '94%',
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 8,
    paddingVertical: 3,
  },
});
