/*
 * Gathers three lists about joining groups on one page: invitations, requests to decide on, and
 * the user's own requests. A single hook loads them and carries out the decisions, while the child
 * components only draw and report what was pressed. Pressing one of the user's own requests leads
 * to the group or to its join page.
 */
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/groupRequests';
import { router } from 'expo-router';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImOwnGroupJoinRequest } from '@/im/requests/groups/joining';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { Invitations } from './joining/Invitations';
import { JoinRequests } from './joining/JoinRequests';
import { NativeImGroupRequestHistory } from './joining/NativeImGroupRequestHistory';
import { useGroupRequests } from './joining/useGroupRequests';

/** Invitations, people who want to join the user’s groups, and the user’s own requests. */
export function NativeImGroupRequestsScreen() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.groupRequestsTitle')} />
      <MessagingGate>
        <Requests />
      </MessagingGate>
    </Box>
  );
}

function Requests() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { errorAccent } = useBrandTokens();
  const requests = useGroupRequests();
  const { invitations, incoming, own, loading, deciding, error, load } = requests;
  // The lists are judged together: one entry in any of them is enough to draw the page. With none,
  // this state also covers the first load and a failed one.
  if (invitations.length + incoming.length + own.length === 0) {
    // Loading comes first, so an old error isn't shown during a retry. The text for an empty page
    // appears only when there is neither.
    const message = loading ? t('common.loading') : (error ?? t('social.groupRequestsEmpty'));
    return <ImScreenState loading={loading} message={message} onRetry={load} />;
  }
  // Used for join requests and the refresh button, which wait for a reload as well as for a
  // decision. Invitations wait only for a decision and stay usable during a reload.
  const isBusy = loading || deciding;
  return (
    <>
      {error ? (
        <Text
          size="sm"
          accessibilityRole="alert"
          className="px-[16px] pb-[8px]"
          style={{ color: errorAccent }}
        >
          {error}
        </Text>
      ) : null}
      <ScrollView
        contentContainerClassName="gap-[8px] px-[16px]"
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      >
        <Invitations
          invitations={invitations}
          disabled={deciding}
          onAccept={(invitation) => void requests.acceptInvitation(invitation)}
          onDecline={requests.declineInvitation}
        />
        <JoinRequests requests={incoming} disabled={isBusy} onDecide={requests.decideRequest} />
        <NativeImGroupRequestHistory requests={own} onOpen={openRequestedGroup} />
        <Pressable
          disabled={isBusy}
          className="min-h-[48px] w-full items-center justify-center active:opacity-60 disabled:opacity-40"
          onPress={load}
        >
          <Text className="text-fg-secondary">{t('social.groupJoinRefreshStatus')}</Text>
        </Pressable>
      </ScrollView>
    </>
  );
}

/**
 * A request that has led to membership opens the chat route. Otherwise the join page opens, where
 * the current status can be seen.
 */
function openRequestedGroup({ joined, groupId }: ImOwnGroupJoinRequest): void {
  router.push({
    pathname: joined ? '/im/groups/[groupId]' : '/im/groups/join',
    params: { groupId },
  });
}
