import '@/ui/i18n/messages/about';
import '@/ui/i18n/messages/messagingUpgrade';
import { router } from 'expo-router';
import { use } from 'react';
import { WalletSocialModeHeaderContext } from '@/frame/tabs/modeHeaderContexts';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImScreenState } from '../messaging-kit/ImScreenState';

/** Stands in for all of messaging while the app is too old for it. The header leads back to the wallet. */
export function NativeImUpgradeGate() {
  const t = useT();
  const header = use(WalletSocialModeHeaderContext);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      {header}
      <ImScreenState
        title={t('social.nativeUpgradeTitle')}
        message={t('social.nativeUpgradeDescription')}
        actionLabel={t('config.updateVersion')}
        onRetry={() => router.push('/config/about')}
      />
    </Box>
  );
}
