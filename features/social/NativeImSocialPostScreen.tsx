/*
 * Shows the post that the route names, or a message that it is unavailable if the id can't be
 * parsed.
 */
import '@/ui/i18n/messages/socialPosts';
import { parseSocialPostId } from '@/im/model/notificationRoutes';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { SocialPostPage } from './feed/SocialPostPage';

interface NativeImSocialPostScreenProps {
  /** As the address has it. */
  postId?: string;
}

export function NativeImSocialPostScreen({ postId }: NativeImSocialPostScreenProps) {
  const t = useT();
  // The page is mounted only while the scene has the focus, so its local state is lost on leaving
  // and built anew on return.
  const isFocused = useNativeImSceneFocus();
  // Checked before the gate, so a bad id gets its message at once. The id is also the key: another
  // post gets a fresh page.
  const id = parseSocialPostId(postId);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.postDetailTitle')} titleAlignment="left" />
      {id === null ? (
        <ImScreenState compact message={t('social.postUnavailable')} />
      ) : (
        <MessagingGate>{isFocused ? <SocialPostPage key={id} postId={id} /> : null}</MessagingGate>
      )}
    </Box>
  );
}
