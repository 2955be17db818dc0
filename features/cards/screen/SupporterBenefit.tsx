/*
 * Shows the free card offer in the state the parent hands in, and a matching block for the
 * receipt. An eligible person's press opens the welcome sheet, and onSelect runs only after that
 * sheet is accepted. Once the card is claimed, the same button calls onSelect directly; under
 * review there is no button. What onSelect does is up to the parent, which must pick the action
 * that fits the status.
 */
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { UCardGroup } from '../kit/UCardGroup';
import { ucardStyles } from '../kit/ucardStyles';
import { SupporterWelcomeSheet } from './SupporterWelcomeSheet';
import { useSupporterWelcome } from './useSupporterWelcome';

/**
 * Has no member for ineligible people, because ReserveTab draws no benefit for them.
 */
export type SupporterStatus = 'eligible' | 'review' | 'claimed';

interface SupporterBenefitProps {
  /** Names the signed-in account. */
  owner: string;
  status: SupporterStatus;
  /**
   * Disables the button and also turns off the flag given to useSupporterWelcome.
   */
  blocked: boolean;
  onSelect: () => void;
}

/** The free virtual card of early supporters. */
export function SupporterBenefit({ owner, status, blocked, onSelect }: SupporterBenefitProps) {
  const t = useT();
  // The flag is true only when the offer can be acted on now: eligible but blocked gives false,
  // and so do 'review' and 'claimed'.
  const welcome = useSupporterWelcome(owner, status === 'eligible' && !blocked);
  const isReview = status === 'review';
  // Has one text for each SupporterStatus, so a new status needs an entry here as well.
  const help = {
    eligible: t('ucard.supporter.thanks'),
    review: t('ucard.supporter.reviewHelp'),
    claimed: t('ucard.supporter.claimed'),
  };
  // The sheet stays in the tree in each state, and welcome.isOpen alone decides whether it shows.
  return (
    <UCardGroup>
      <SupporterBadge icon={Sparkles} />
      <SupporterWords
        title={isReview ? t('ucard.supporter.reviewTitle') : t('ucard.supporter.title')}
        help={help[status]}
      />
      {isReview ? null : (
        <AppButton
          variant="outline"
          text={
            status === 'claimed'
              ? t('ucard.supporter.viewClaimed')
              : t('ucard.supporter.entitlement')
          }
          disabled={blocked}
          onPress={status === 'eligible' ? welcome.open : onSelect}
        />
      )}
      <SupporterWelcomeSheet
        isOpen={welcome.isOpen}
        onClose={welcome.close}
        onAccept={() => {
          // The sheet is closed first, so that it does not stay above whatever onSelect brings up.
          welcome.close();
          onSelect();
        }}
      />
    </UCardGroup>
  );
}

/** The same card on the receipt of the free reservation. */
export function SupporterReceipt() {
  const t = useT();
  return (
    <UCardGroup>
      <SupporterBadge icon={BadgeCheck} />
      <SupporterWords
        title={t('ucard.supporter.receipt')}
        help={t('ucard.supporter.receiptHelp')}
      />
    </UCardGroup>
  );
}

/**
 * Sparkles serves as the sample for the type of an icon, which is why BadgeCheck fits too.
 */
function SupporterBadge({ icon }: { icon: typeof Sparkles }) {
  const t = useT();
  return (
    <Box className="flex-row items-center gap-[8px]">
      <Icon as={icon} size="sm" className="text-brand-accent" />
      <Text className={ucardStyles.eyebrow}>{t('ucard.supporter.badge')}</Text>
    </Box>
  );
}

function SupporterWords({ title, help }: { title: string; help: string }) {
  return (
    <Box className="gap-[6px]">
      <Text
        accessibilityRole="header"
        className="text-[18px] font-semibold leading-[26px] text-fg-primary"
      >
        {title}
      </Text>
      <Text className={ucardStyles.body}>{help}</Text>
    </Box>
  );
}
