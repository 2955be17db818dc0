/*
 * Draws a strip with three answers for a private chat whose governance state holds an incoming
 * request, and nothing otherwise. Two of the buttons hand their answer straight to `decide`, while
 * the third only opens the request screen for the same user, so a tap on it blocks nobody yet. The
 * panel keeps no state of its own: the parent passes in the governance object, whose `busy`
 * disables all three buttons and whose `error` appears between hint and buttons.
 */
import '@/ui/i18n/messages/privateRequests';
import { router } from 'expo-router';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import type { NativeImPrivateGovernance } from '@/im/session/contacts/useNativeImPrivateGovernance';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { GovernanceButton } from '../../chat-kit/GovernanceButton';

interface NativeImPrivateRequestPanelProps {
  /** Whose chat it is. */
  userId: string;
  governance: NativeImPrivateGovernance;
}

/** The self-hosted service takes no reports. */
const blockLabelKey = () =>
  isProductionSelfHostedDeployment() ? 'social.privateBlock' : 'social.privateBlockReport';

/** For a chat with somebody who waits for the user's leave to go on. */
export function NativeImPrivateRequestPanel(props: NativeImPrivateRequestPanelProps) {
  const { userId, governance } = props;
  const { state, busy, error, decide } = governance;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  // A state that is still missing counts as no request, so the strip doesn't flash up before one
  // is known. This return has to stay below the hooks, which React needs in the same order at each
  // render.
  if (!state?.incomingRequest) return null;
  const openRequest = () => router.push({ pathname: '/im/requests', params: { userId } });
  return (
    <Box className="gap-[8px] bg-brand-cancel-surface px-[16px] py-[10px]">
      <Text size="sm" style={{ color: secondary }}>
        {t('social.privateRequestPendingHint')}
      </Text>
      {error ? (
        <Text size="sm" accessibilityLiveRegion="polite" style={{ color: errorAccent }}>
          {error}
        </Text>
      ) : null}
      <Box className="flex-row flex-wrap gap-[8px]">
        <GovernanceButton
          label={t('social.privateAllowChat')}
          disabled={busy}
          onPress={() => void decide('allow')}
        />
        <GovernanceButton
          label={t('social.privateIgnoreRequest')}
          disabled={busy}
          onPress={() => void decide('ignore')}
        />
        <GovernanceButton label={t(blockLabelKey())} disabled={busy} danger onPress={openRequest} />
      </Box>
    </Box>
  );
}
