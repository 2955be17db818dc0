/*
 * Shows the user's groups under a header whose button opens the group search. One screen serves
 * two views of the list, and the route's saved param decides between them. The header is outside
 * MessagingGate, so the search button is there whatever the gate shows.
 */
import '@/ui/i18n/messages/groupList';
import '@/ui/i18n/messages/messageCache';
import { router, useLocalSearchParams } from 'expo-router';
import Search from 'lucide-react-native/icons/search';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { GroupList } from './tab/GroupList';

/** The groups that the user is in. */
export function NativeImGroupsScreen() {
  const t = useT();
  // Route params arrive as text. Only '1' selects the saved view; a missing param or any other
  // value, even 'true', gives the ordinary list.
  const { saved } = useLocalSearchParams<{ saved?: string }>();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader
        title={t('social.groupChat')}
        compact
        right={
          <Pressable
            accessibilityLabel={t('social.groupSquare')}
            className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
            onPress={() => router.push('/im/search/groups')}
          >
            <Icon as={Search} size={18} className="text-brand-action-icon" />
          </Pressable>
        }
      />
      <MessagingGate>
        <GroupList isSavedView={saved === '1'} />
      </MessagingGate>
    </Box>
  );
}
