/*
 * Lists a live room's comments in a scroll view that keeps to its newest line. liveCommentRows
 * chooses the rows and marks those with a time, the presentation picks the component that draws
 * them, and useFollowedEnd supplies the ref and the handlers for following. Without comments a
 * hint on the state of the room stands in their place.
 */
import '@/ui/i18n/messages/liveStage';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { Keyboard, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { LiveComment } from '@/im/transport/liveChatrooms';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import type { LiveProfiles } from '../liveSeat';
import { ChatComment, OverlayBubble, OverlayComment } from './LiveCommentBubbles';
import { emptyCommentsText, liveCommentRows } from './liveCommentRows';
import { useFollowedEnd } from './useFollowedEnd';

export interface NativeImLiveCommentsOverlayProps {
  /** The oldest first. */
  comments: readonly LiveComment[];
  profiles: LiveProfiles;
  /** The room's. */
  status: string;
  /**
   * Matters only for the text of an empty list.
   */
  streamPaused: boolean;
  presentation?: 'audio' | 'video';
}

/** What people write in a live room: a chat beneath the seats, or a few lines over the pictures. */
export function NativeImLiveCommentsOverlay(props: NativeImLiveCommentsOverlayProps) {
  const { comments, profiles, presentation = 'audio' } = props;
  // Has to reach the ScrollView as a whole: the jump to the end needs the ref, and onScroll tells
  // whether to jump.
  const followedEnd = useFollowedEnd();
  const isVideo = presentation === 'video';
  const Row = isVideo ? OverlayComment : ChatComment;
  // The Pressable comes first and so lies beneath the rows, where a tap beside them closes the
  // keyboard. Comment ids serve as keys and must be unique within the list.
  return (
    <ScrollView
      {...followedEnd}
      nestedScrollEnabled={isVideo}
      showsVerticalScrollIndicator={isVideo}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
      contentContainerStyle={isVideo ? styles.overlayRows : styles.chatRows}
    >
      <Pressable accessible={false} onPress={Keyboard.dismiss} style={StyleSheet.absoluteFill} />
      {comments.length > 0 ? null : isVideo ? (
        <OverlayBubble>
          <EmptyComments {...props} />
        </OverlayBubble>
      ) : (
        <EmptyComments {...props} />
      )}
      {liveCommentRows(comments, presentation).map((row) => (
        <Row key={row.comment.id} row={row} profiles={profiles} />
      ))}
    </ScrollView>
  );
}

function EmptyComments({ status, streamPaused }: NativeImLiveCommentsOverlayProps) {
  const t = useT();
  const { secondary } = useTextTokens();
  return (
    <View style={styles.empty}>
      <Icon as={MessageCircle} size={18} color={secondary} />
      <Text size="sm" className="shrink text-fg-secondary">
        {t(emptyCommentsText(status, streamPaused))}
      </Text>
    </View>
  );
}

/**
 * flexGrow makes the content at least as high as the list. So a few overlay rows sit at the lower
 * edge, and the tap area also covers the empty space.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  chatRows: { flexGrow: 1, gap: 16, padding: 14 },
  overlayRows: { flexGrow: 1, justifyContent: 'flex-end', gap: 6, padding: 8 },
  empty: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 7 },
});
