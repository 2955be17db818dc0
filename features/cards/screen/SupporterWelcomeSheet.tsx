/*
 * Presents the free card in a sheet and asks for a decision before anything is reserved. It keeps
 * no state: the parent owns isOpen and has to change it in answer to the callbacks. The 'later'
 * button and the sheet's own closing both end in onClose, so they count as the same answer.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { UCardStill } from '../art/UCardStill';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';

interface SupporterWelcomeSheetProps {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Is not followed by onClose, so the handler must close the sheet itself, as SupporterBenefit
   * does.
   */
  onAccept: () => void;
}

export function SupporterWelcomeSheet(props: SupporterWelcomeSheetProps) {
  const t = useT();
  // The background is read as a theme token because contentStyle takes a style object, not class
  // names.
  const brand = useBrandTokens();
  return (
    <UCardSheet
      isOpen={props.isOpen}
      onClose={props.onClose}
      title={t('ucard.supporter.title')}
      subtitle={t('ucard.supporter.thanks')}
      icon={Sparkles}
      contentStyle={{ backgroundColor: brand.pageBg }}
    >
      <Box className="flex-row items-center gap-[16px]">
        <Box className="w-[140px]">
          <UCardStill compact finish="champagne" />
        </Box>
        <Box className="min-w-0 flex-1 gap-[4px]">
          <Text className={ucardStyles.amount}>{t('ucard.supporter.price')}</Text>
          <Text className={ucardStyles.label}>{t('ucard.virtual')}</Text>
        </Box>
      </Box>
      <Text className={ucardStyles.footnote}>{t('ucard.supporter.boundary')}</Text>
      <Box className="gap-[4px]">
        <GradientButton text={t('ucard.startFree')} onPress={props.onAccept} />
        <AppButton variant="ghost" text={t('ucard.later')} onPress={props.onClose} />
      </Box>
    </UCardSheet>
  );
}
