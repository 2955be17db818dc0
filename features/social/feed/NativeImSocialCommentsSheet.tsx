/*
 * Shows the comments of one post in a bottom sheet, for whichever page owns the post. The owner
 * opens it by passing a post id and closes it by passing null; the remaining props go on to
 * SocialComments untouched. The confirmation dialog is created here and drawn beside the sheet,
 * while SocialComments gets only the function that opens it.
 */
import '@/ui/i18n/messages/socialPosts';
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ImMentionTarget } from '@/im/model/social/mentionTarget';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { useKeyboardHeight } from '@/ui/toolkit/keyboard';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { SocialComments } from './SocialComments';

interface NativeImSocialCommentsSheetProps {
  /** Null closes the sheet. */
  postId: number | null;
  /** Ends the requests with the page that shows the post. */
  scope?: ImRequestScope;
  currentSocialUid: string;
  following: readonly ImMentionTarget[];
  onClose: () => void;
  onCommentCreated: (postId: number) => void;
  onCommentDeleted: (postId: number) => void;
  onError: (text: string) => void;
}

/**
 * Part of the window height the sheet takes when there is room for it.
 */
const SHARE = 0.78;
const GAP_OVER_SHEET = 12;

export function NativeImSocialCommentsSheet(props: NativeImSocialCommentsSheetProps) {
  const { postId, onClose, ...comments } = props;
  const t = useT();
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  // Height left between the top inset and the keyboard. In a window of 800 with an inset of 40, a
  // keyboard of 300 leaves 448, which wins over the 624 of SHARE; without the keyboard 748 are
  // left and 624 wins.
  const room = height - top - useKeyboardHeight() - GAP_OVER_SHEET;
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  // While the sheet slides out, it still shows what it showed.
  const [shownId, setShownId] = useState(postId);
  // Set while rendering, so no frame shows the former post's comments. The comparison ends the
  // loop, and null is passed over to keep the last id.
  if (postId !== null && postId !== shownId) setShownId(postId);
  return (
    <>
      <SheetShell
        isOpen={postId !== null}
        onClose={onClose}
        scrollable={false}
        contentStyle={{ height: Math.min(Math.floor(height * SHARE), room) }}
      >
        <View className="min-h-0 flex-1 gap-[12px] px-[18px]">
          <SheetHeader title={t('social.comments')} onClose={onClose} noBorder />
          {shownId === null ? null : (
            <SocialComments
              key={shownId}
              postId={shownId}
              ask={showNativeImConfirmation}
              {...comments}
            />
          )}
        </View>
      </SheetShell>
      {confirmationDialog}
    </>
  );
}
