/*
 * Shows the risk statement as a list of titled topics, with a back button above and a button to
 * agree below. It stores nothing: both ways out are callbacks, and the parent records the
 * agreement.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { IntroductionLayout } from './IntroductionLayout';
import { SheetActionButton } from './SheetActionButton';

/**
 * The order here is the order on screen. Each topic needs two translations, such as
 * discover.risk.userRisk.title and discover.risk.userRisk.body.
 */
const TOPICS = ['independence', 'userRisk', 'contractRisk', 'assetSafety'] as const;

interface DappIntroductionRiskViewProps {
  /**
   * Leaves the statement without agreeing.
   */
  onBack: () => void;
  onAgree: () => void;
}

export function DappIntroductionRiskView({ onBack, onAgree }: DappIntroductionRiskViewProps) {
  const t = useT();
  // The back button is 44 wide around an icon of 24, which leaves 10 on each side; the margin of
  // -12 brings the icon near the edge of the text below.
  return (
    <IntroductionLayout
      header={
        <Box className="flex-row items-center">
          <Pressable
            accessibilityLabel={t('common.back')}
            onPress={onBack}
            className="-ml-[12px] h-[44px] w-[44px] items-center justify-center active:opacity-70"
          >
            <Icon as={ChevronLeft} size={24} />
          </Pressable>
          <Text role="heading" className="flex-1 text-[20px] font-semibold leading-[26px]">
            {t('discover.riskTitle')}
          </Text>
        </Box>
      }
      footer={<SheetActionButton primary text={t('discover.agree')} onPress={onAgree} />}
    >
      {TOPICS.map((topic) => (
        <Box key={topic} className="gap-[4px]">
          <Text className="text-base font-semibold text-fg-primary">
            {t(`discover.risk.${topic}.title`)}
          </Text>
          <Text className="text-base text-fg-secondary">{t(`discover.risk.${topic}.body`)}</Text>
        </Box>
      ))}
    </IntroductionLayout>
  );
}
