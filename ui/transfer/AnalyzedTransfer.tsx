/*
 * Draws the scrolling middle of a transfer sheet: the signing account, the security analysis and,
 * on demand, the amount, addresses and fee. The sheet around it owns whether the details are open
 * and is told of a press through `onToggleDetails`. It also passes in the height it needs itself,
 * from which this part works out how tall it may grow before it scrolls. The transfer's own data
 * goes on as one object to the analysis card and the fee row.
 */
import '@/ui/i18n/messages/transferSheet';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { ScrollView, useWindowDimensions } from 'react-native';
import { Numeric } from '../cards/Numeric';
import { SecurityAnalysisCard } from '../cards/SecurityAnalysisCard';
import { TransferFromToAddresses } from '../cards/TransferFromToAddresses';
import { useT } from '../i18n/t';
import { TokenIcon } from '../icons/TokenIcon';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { SigningAccount } from './SigningAccount';
import { TransferFeeRow } from './TransferFeeRow';
import type { TransferConfirmation } from './transferSummary';

const SHEET_SHARE = 0.75;
/**
 * Equals the row in `TransferButtons`: a margin of 12, a padding of 12 and buttons of at least 52.
 * The row lies outside this scroll view, so a change of its classes has to be matched here.
 */
const FOOTER_HEIGHT = 76;
/**
 * Keeps a strip to scroll in on low windows, where the subtraction could leave next to nothing or
 * a negative height.
 */
const MIN_HEIGHT = 80;
const CAPTION_CLASS = 'text-xs font-semibold uppercase text-fg-secondary';

interface AnalyzedTransferProps extends TransferConfirmation {
  /** What the sheet needs above and below this part and its buttons. */
  takenHeight: number;
  /**
   * Held by the parent: this component keeps no state, and a press changes nothing until the prop
   * does.
   */
  isDetailed: boolean;
  onToggleDetails: () => void;
}

/** The verdict first; what is sent where opens below it. */
export function AnalyzedTransfer(props: AnalyzedTransferProps) {
  // Takes the sheet's own props out, so that the rest is just the confirmation and can be spread
  // into the analysis card.
  const { takenHeight, isDetailed, onToggleDetails, ...confirmation } = props;
  const { transferSummary: summary, networkFeeInfo } = confirmation;
  const t = useT();
  const window = useWindowDimensions();
  // With a window 800 high and 200 taken, 600 - 76 - 200 leaves 324. With a window of 400 only 24
  // would be left, so the minimum of 80 applies. The value is worked out anew when the window
  // changes, as on turning the device.
  const maxHeight = Math.max(MIN_HEIGHT, SHEET_SHARE * window.height - FOOTER_HEIGHT - takenHeight);
  // A fee without a cost text shows as a dash. The card's asset row is switched off, since the
  // token and amount have their place in the details. Those are unmounted while closed, not just
  // hidden.
  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      style={{ width: '100%', maxHeight }}
      contentContainerClassName="gap-[12px] px-4 pb-4"
    >
      <SigningAccount signingAccount={summary.signingAccount} />
      <SecurityAnalysisCard
        {...confirmation}
        noCard
        showAssetRow={false}
        fallbackSummary={t('token.send.confirmTransfer')}
        feeText={networkFeeInfo?.costStr ?? '-'}
        feeUsdApprox={confirmation.networkFeeUsdApprox}
      />
      <Pressable
        aria-expanded={isDetailed}
        hitSlop={8}
        onPress={onToggleDetails}
        className="min-h-[28px] flex-row items-center gap-[4px] self-end rounded-full bg-brand-page-bg px-[12px] active:opacity-70"
      >
        <Text size="xs" className="text-fg-secondary">
          {t(isDetailed ? 'browser.hideDetails' : 'browser.viewDetails')}
        </Text>
        <Icon as={isDetailed ? ChevronUp : ChevronDown} size={13} className="text-fg-secondary" />
      </Pressable>
      {isDetailed ? (
        <Box className="gap-[14px] rounded-[24px] bg-brand-page-bg p-[16px]">
          <Text className={CAPTION_CLASS}>{t('token.send.confirmTransfer')}</Text>
          <Box className="items-center gap-[10px]">
            <TokenIcon
              network={summary.network}
              address={summary.tokenIconAddress}
              size={60}
              showNetworkIcon
            />
            <Box className="flex-row flex-wrap items-baseline justify-center gap-x-[6px]">
              <Numeric text={summary.amount} weight="bold" className="text-[22px] leading-[28px]" />
              <Text className="text-[17px] font-medium">{summary.tokenSymbol}</Text>
            </Box>
          </Box>
          <TransferFromToAddresses
            fromAddress={summary.fromAddress}
            toAddress={summary.toAddress}
            currentAddress={summary.fromAddress}
          />
          <TransferFeeRow confirmation={confirmation} captionClassName={CAPTION_CLASS} />
        </Box>
      ) : null}
    </ScrollView>
  );
}
