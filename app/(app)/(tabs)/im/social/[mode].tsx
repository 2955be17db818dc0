/*
 * Lists followers or followed users; a mode other than "followers", such as a misspelt one, gives
 * "following".
 */
import { NativeImSocialUsersScreen } from '@/features/contacts/NativeImSocialUsersScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function SocialUsersRoute() {
  const mode = useRouteText('mode') === 'followers' ? 'followers' : 'following';
  return <NativeImSocialUsersScreen mode={mode} />;
}
