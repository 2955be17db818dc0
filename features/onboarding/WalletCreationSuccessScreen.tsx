/*
 * Shows a success badge and the ways on from a finished wallet flow. Two route parameters steer
 * it: 'from' picks the title and decides whether a backup is offered, and walletId is handed on to
 * the backup page. The back request is taken over by useBackLeadsHome, while the main button calls
 * leaveOnboarding.
 */
import '@/ui/i18n/messages/onboarding';
import { LinearGradient } from 'expo-linear-gradient';
import { Stack, useRouter } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { leaveOnboarding } from './flow/leaveOnboarding';
import { useBackLeadsHome } from './flow/useBackLeadsHome';

/**
 * Half of it is the corner radius, so 96 with a radius of 48 gives a circle.
 */
const BADGE_SIZE = 96;

/** The end of every flow to a wallet: the only ways on are its buttons. */
export function WalletCreationSuccessScreen() {
  const t = useT();
  const router = useRouter();
  const brand = useBrandTokens();
  const walletId = useRouteText('walletId');
  // Only the exact value 'create' counts as new. A missing or different one gets the import title
  // and no backup button.
  const isNew = useRouteText('from') === 'create';
  useBackLeadsHome();
  // The header and the swipe gesture are off because both could lead back into the finished flow.
  // The backup page is pushed, not swapped in, so going back from it returns here. An empty
  // walletId is left out of its parameters.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen options={{ headerShown: false, gestureEnabled: false }} />
      <Box className="flex-1 items-center justify-center gap-[24px] p-[24px]">
        <LinearGradient
          colors={[brand.gradientFrom, brand.gradientTo]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={{
            width: BADGE_SIZE,
            height: BADGE_SIZE,
            borderRadius: BADGE_SIZE / 2,
            alignItems: 'center',
            justifyContent: 'center',
          }}
        >
          <Icon as={Check} size={48} strokeWidth={3} color={brand.onGradient} />
        </LinearGradient>
        <Text size="2xl" accessibilityRole="header" className="text-center font-bold">
          {t(isNew ? 'wallet.creationSuccessTitle' : 'wallet.creationSuccessImportTitle')}
        </Text>
      </Box>
      <KeyboardStickyFooter contentClassName="gap-[8px]">
        <AppButton
          variant="gradient"
          size="lg"
          text={t('wallet.creationSuccessUseWallet')}
          onPress={leaveOnboarding}
        />
        {isNew ? (
          <AppButton
            variant="ghost"
            text={t('wallet.creationSuccessBackup')}
            onPress={() =>
              router.push({ pathname: '/backup-wallet', params: walletId ? { walletId } : {} })
            }
          />
        ) : null}
      </KeyboardStickyFooter>
    </Box>
  );
}
