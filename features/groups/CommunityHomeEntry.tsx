/*
 * Draws a row that opens the communities and, beside it, a button to the user's red packet
 * records. The row needs a signed-in user and a deployment that isn't production self-hosted. The
 * button needs two things more: the redPackets capability, and a session for which
 * isRealtimeLabAuth is false.
 */
import '@/ui/i18n/messages/recommendedCommunities';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Users from 'lucide-react-native/icons/users';
import { isRealtimeLabAuth } from '@/api/wallet-core/realtimeAuth';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/** The way to the communities, where the deployment has them. */
export function CommunityHomeEntry() {
  const t = useT();
  // Signed in means here that the messaging session holds a payload, so the row stays away until
  // there is one.
  const isSignedIn = useNativeImSelector(({ payload }) => payload !== null);
  const { redPackets } = useImCapabilities();
  // Stands below the hooks, since React needs the same hooks in the same order at each render,
  // also when nothing is drawn.
  if (isProductionSelfHostedDeployment() || !isSignedIn) return null;
  return (
    <Box className="flex-row items-center gap-[8px] px-[16px] py-[8px]">
      <Pressable
        accessibilityLabel={t('community.title')}
        className="min-h-[52px] flex-1 flex-row items-center gap-[12px] active:opacity-60"
        onPress={() => router.push('/im/communities')}
      >
        <Icon as={Users} size={20} />
        <Text className="flex-1">{t('community.title')}</Text>
        <Icon as={ChevronRight} size={16} className="text-fg-muted" />
      </Pressable>
      {redPackets && !isRealtimeLabAuth() ? (
        <AppButton
          text={t('social.redPacketMyRecords')}
          variant="ghost"
          size="sm"
          onPress={() => router.push('/im/red-packets')}
        />
      ) : null}
    </Box>
  );
}
