import '@/ui/i18n/messages/contactLists';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { SocialUserList } from './people/SocialUserList';

interface NativeImSocialUsersScreenProps {
  mode: 'followers' | 'following';
  /** Only those who are new, with those who would like to be friends above them. */
  recentFollowers?: boolean;
}

export const NATIVE_IM_SOCIAL_MODE_TITLE_KEYS = {
  followers: 'social.myFollowers',
  following: 'social.myFollowing',
} as const;

/** Who follows the user, or whom the user follows. */
export function NativeImSocialUsersScreen(props: NativeImSocialUsersScreenProps) {
  const { mode, recentFollowers = false } = props;
  const t = useT();
  const titleKey = recentFollowers ? 'social.newFollowers' : NATIVE_IM_SOCIAL_MODE_TITLE_KEYS[mode];
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t(titleKey)} compact />
      <MessagingGate>
        <SocialUserList key={mode} mode={mode} recentFollowers={recentFollowers} />
      </MessagingGate>
    </Box>
  );
}
