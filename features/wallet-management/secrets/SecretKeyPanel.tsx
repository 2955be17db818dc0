/*
 * Draws the box with the key or its mask, the show and copy buttons, and the dialogs that belong
 * to them. The secret and the rules for opening it live in the reveal object that the caller
 * passes in; the panel itself only remembers whether the education dialog and the screenshot
 * warning are open.
 */
import Copy from 'lucide-react-native/icons/copy';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import KeyRound from 'lucide-react-native/icons/key-round';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { SecretRevealDialogs } from './SecretRevealDialogs';
import type { SecretReveal } from './useSecretReveal';

/**
 * Of a fixed length, so the mask does not depend on the key behind it.
 */
const MASK = '•'.repeat(54);

/** A private key, masked until it is asked for, with its two buttons and all their dialogs. */
export function SecretKeyPanel({ reveal, tag }: { reveal: SecretReveal; tag: string }) {
  const { isRevealed } = reveal;
  const t = useT();
  const brand = useBrandTokens();
  const [isEducationOpen, setIsEducationOpen] = useState(false);
  const [isScreenshotTaken, setIsScreenshotTaken] = useState(false);
  // Asked for as long as the panel is mounted, masked or not. The warning is for a visible key
  // only, as a screenshot of the mask gives nothing away.
  usePreventSensitiveScreenCapture(true, tag, {
    onScreenshot: () => isRevealed && setIsScreenshotTaken(true),
  });
  // While masked, the text cannot be selected and a screen reader hears that it is hidden instead
  // of a row of dots. Showing goes through the education dialog first; hiding calls requestReveal
  // directly, which masks a key that is on view. Copying while masked ends in copySecret's own
  // error message.
  return (
    <Box className="gap-[14px]">
      <Box className="flex-row items-center gap-[8px]">
        <Icon as={KeyRound} className="text-fg-secondary" />
        <Text className="text-[15px] font-semibold text-fg-primary">{t('wallet.privateKey')}</Text>
      </Box>
      <Box className="rounded-[12px] bg-brand-page-bg px-[14px] py-[12px]">
        <Text
          testID="secret-key"
          selectable={isRevealed}
          accessibilityLabel={isRevealed ? undefined : t('wallet.secretHidden')}
          className={
            isRevealed
              ? 'font-mono text-[14px] leading-[22px] text-fg-primary'
              : 'font-mono text-[14px] leading-[22px] text-fg-muted'
          }
        >
          {isRevealed ? reveal.secret : MASK}
        </Text>
      </Box>
      <Box className="flex-row flex-wrap gap-[12px]">
        <AppButton
          variant="outline"
          className="w-auto grow"
          text={isRevealed ? t('wallet.hidePrivateKey') : t('wallet.showPrivateKey')}
          leadingIcon={<Icon as={isRevealed ? EyeOff : Eye} color={brand.cancelText} />}
          onPress={() => (isRevealed ? void reveal.requestReveal() : setIsEducationOpen(true))}
        />
        <AppButton
          variant="outline"
          className="w-auto grow"
          text={t('wallet.copyPrivateKey')}
          leadingIcon={<Icon as={Copy} color={brand.cancelText} />}
          onPress={() => void reveal.copySecret()}
        />
      </Box>
      <SecretRevealDialogs
        reveal={reveal}
        isEducationOpen={isEducationOpen}
        onCloseEducation={() => setIsEducationOpen(false)}
        isScreenshotTaken={isScreenshotTaken}
        onCloseScreenshot={() => setIsScreenshotTaken(false)}
      />
    </Box>
  );
}
