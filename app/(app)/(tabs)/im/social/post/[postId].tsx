/*
 * Opens one post; the id is read as optional, despite its path segment.
 */
import { NativeImSocialPostScreen } from '@/features/social/NativeImSocialPostScreen';
import { useOptionalRouteText } from '@/ui/navigation/useRouteText';

export default function PostRoute() {
  return <NativeImSocialPostScreen postId={useOptionalRouteText('postId')} />;
}
