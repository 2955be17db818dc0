/*
 * Draws the first view of the introduction: the dapp's name and category, its description, the
 * listed permissions, two check rows and the buttons. It holds no state; ticks come in as props
 * and presses go out as callbacks. The risk row leads to the statement, and the button that opens
 * the dapp stays disabled until the statement has been accepted.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { DiscoverRecommendation } from '../discoverFeed';
import { DappIcon } from '../icons/DappIcon';
import { CheckRow } from './CheckRow';
import { IntroductionLayout } from './IntroductionLayout';
import { SheetActionButton } from './SheetActionButton';
import { TickLine } from './TickLine';

/**
 * Each word completes a translation key, such as discover.permission.address, so a new one needs
 * its text too. The list is the same for every dapp.
 */
const PERMISSIONS = ['address', 'balance', 'signature', 'account'] as const;

interface DappIntroductionIntroViewProps {
  dapp: DiscoverRecommendation;
  /**
   * Enables the button that opens the dapp; skipping next time has no influence on it.
   */
  riskAccepted: boolean;
  skipNextTime: boolean;
  /**
   * Called by the risk row even when it is ticked, so the statement can be read again.
   */
  onShowRisk: () => void;
  /**
   * Only reports the press; the choice is handed on when the dapp is opened.
   */
  onToggleSkip: () => void;
  onCancel: () => void;
  onOpen: () => void;
}

export function DappIntroductionIntroView(props: DappIntroductionIntroViewProps) {
  const { dapp, riskAccepted } = props;
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  return (
    <IntroductionLayout
      header={<Title dapp={dapp} />}
      footer={
        <>
          <SheetActionButton text={t('common.cancel')} onPress={props.onCancel} />
          <SheetActionButton
            primary
            text={t('discover.goToDapp', { name: dapp.name })}
            disabled={!riskAccepted}
            onPress={props.onOpen}
          />
        </>
      }
    >
      {dapp.description ? (
        <Text className="text-base text-fg-secondary">{dapp.description}</Text>
      ) : null}
      <Box className="gap-[8px]">
        <Text className="text-base font-medium text-fg-primary">
          {t('discover.permissionTitle')}
        </Text>
        {PERMISSIONS.map((permission) => (
          <TickLine key={permission} text={t(`discover.permission.${permission}`)} />
        ))}
      </Box>
      <Box>
        {/* Only the statement itself can be agreed to, so this never ticks the row. */}
        <CheckRow isTicked={riskAccepted} onPress={props.onShowRisk}>
          {t('discover.riskAgreementPrefix')}
          <Text className="text-[14px] underline" style={{ color: accentHighlight }}>
            {t('discover.riskTitle')}
          </Text>
        </CheckRow>
        <CheckRow isTicked={props.skipNextTime} onPress={props.onToggleSkip}>
          {t('discover.skipIntroduction')}
        </CheckRow>
      </Box>
    </IntroductionLayout>
  );
}

/**
 * The name may take two lines; min-w-0 lets its column become narrower than the text, so that a
 * long name does not push past the edge. The general category stands in only when the entry has
 * none at all, as an empty text is kept.
 */
function Title({ dapp }: { dapp: DiscoverRecommendation }) {
  const t = useT();
  return (
    <Box className="flex-row items-center gap-[12px]">
      <DappIcon dapp={dapp} size={48} />
      <Box className="min-w-0 flex-1 items-start gap-[4px]">
        <Text role="heading" numberOfLines={2} className="text-[20px] font-semibold leading-[26px]">
          {dapp.name}
        </Text>
        <Box className="rounded-[6px] border-hairline border-brand-safety-card-border bg-brand-cancel-surface px-[8px] py-[2px]">
          <Text className="text-xs text-fg-secondary">
            {dapp.category ?? t('discover.dappCategory')}
          </Text>
        </Box>
      </Box>
    </Box>
  );
}
