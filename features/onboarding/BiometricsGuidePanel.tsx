/*
 * Draws the step that offers device verification, as a page with an icon, an explanation and two
 * buttons. What it shows follows from the state that `useBiometricsGuide` reports: the kind of
 * state picks the texts and what the main button does, and the primary method picks the icon. The
 * panel keeps no state itself and passes its callbacks on to the hook; only skipping is also wired
 * straight to a button.
 */
import '@/ui/i18n/messages/onboarding';
import Fingerprint from 'lucide-react-native/icons/fingerprint-pattern';
import ScanFace from 'lucide-react-native/icons/scan-face';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { ScrollView } from 'react-native';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { LoadingPage } from '@/ui/placeholder/LoadingPage';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { GUIDE_TEXTS } from './biometrics/guideTexts';
import { type BiometricsGuideCallbacks, useBiometricsGuide } from './biometrics/useBiometricsGuide';

/** Explains what device verification is good for and asks for it once. */
export function BiometricsGuidePanel(props: BiometricsGuideCallbacks) {
  const t = useT();
  const { state, isPrompting, approve } = useBiometricsGuide(props);
  // Nothing can be pressed in these two states, so moving on from them is up to the hook, which
  // has the callbacks.
  if (state.kind === 'checking' || state.kind === 'no-hardware') return <LoadingPage />;
  // Decides what the main button does: it asks for approval when ready and opens the app's
  // settings in the other states that get this far. The security note is shown only when ready.
  const isReady = state.kind === 'ready';
  // Must follow the early return, which rules out the two kinds that have no page to fill.
  const texts = GUIDE_TEXTS[state.primary][state.kind];
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView contentContainerClassName="grow items-center justify-center gap-[20px] px-[16px] py-[24px]">
        <Box className="h-[112px] w-[112px] items-center justify-center rounded-full bg-brand-action-surface">
          <Icon
            as={state.primary === 'face' ? ScanFace : Fingerprint}
            size={56}
            strokeWidth={1.5}
            className="text-brand-primary-border"
          />
        </Box>
        <Text size="xl" accessibilityRole="header" className="text-center font-bold">
          {t(texts.title)}
        </Text>
        <Text className="text-center text-fg-secondary">{t(texts.description)}</Text>
        {isReady ? (
          <Box className="flex-row gap-[10px] rounded-[12px] bg-brand-action-surface p-[12px]">
            <Icon as={ShieldCheck} className="text-success-500" />
            <Text size="sm" className="min-w-0 flex-1 text-fg-secondary">
              {t('wallet.enableBiometricsSecurityNote')}
            </Text>
          </Box>
        ) : null}
      </ScrollView>
      <KeyboardStickyFooter contentClassName="gap-[8px]">
        <AppButton
          variant="gradient"
          size="lg"
          text={t(isPrompting ? 'common.submitting' : texts.button)}
          loadingText={t('common.submitting')}
          loading={isPrompting}
          onPress={isReady ? approve : () => void openAppSettings()}
        />
        <AppButton variant="ghost" text={t('wallet.enableBiometricsSkip')} onPress={props.onSkip} />
      </KeyboardStickyFooter>
    </Box>
  );
}
