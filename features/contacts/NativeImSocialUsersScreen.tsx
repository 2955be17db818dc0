import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImSocialUsersScreenProps {
  mode: 'followers' | 'following';
  /** Only those who are new since the last visit. */
  recentFollowers?: boolean;
}

export function NativeImSocialUsersScreen(_props: NativeImSocialUsersScreenProps) {
  return <ScreenNotThereYet />;
}
