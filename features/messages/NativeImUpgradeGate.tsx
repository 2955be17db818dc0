import '@/ui/i18n/messages/about';
import '@/ui/i18n/messages/messagingUpgrade';
import { router } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImScreenState } from '../messaging-kit/ImScreenState';

/** Stands in for all of messaging while the app is too old for it. */
export function NativeImUpgradeGate() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImScreenState
        title={t('social.nativeUpgradeTitle')}
        message={t('social.nativeUpgradeDescription')}
        actionLabel={t('config.updateVersion')}
        onRetry={() => router.push('/config/about')}
      />
    </Box>
  );
}
