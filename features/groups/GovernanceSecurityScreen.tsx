/*
 * Puts the governance view of this device below a compact header and behind MessagingGate. The
 * header stands outside the gate, so the title is drawn whatever the gate makes of its children.
 * The background comes from the brand tokens, for the whole page.
 */
import '@/ui/i18n/messages/governance';
import '@/ui/i18n/messages/governanceDevice';
import '@/ui/i18n/messages/groupGovernance';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { GovernanceDevice } from './governance/device/GovernanceDevice';

/** Whether this phone counts where groups are handed over and closed. */
export function GovernanceSecurityScreen() {
  const t = useT();
  const { pageBg } = useBrandTokens();
  return (
    <Box className="flex-1" style={{ backgroundColor: pageBg }}>
      <ImDetailHeader title={t('imGovernance.device.title')} compact />
      <MessagingGate>
        <GovernanceDevice />
      </MessagingGate>
    </Box>
  );
}
