/*
 * Shows a payment's shortfall as network, balance and paying address, with buttons to copy that
 * address and to look again. The figures come in ready-made through `issue`, and refreshing is
 * left to the caller. The copy button is a component of its own because it alone holds state: how
 * the last copy went.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { clipboard } from '@/platform/clipboard/clipboard';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { PaymentShortfall } from '@/wallet/order-payments/ReservedPaymentFundingError';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import { ucardStyles } from '../kit/ucardStyles';
import { Panel } from './Panel';

interface FundingIssueProps {
  issue: PaymentShortfall;
  /**
   * Holds back the refresh button alone; the address can still be copied while the page is busy.
   */
  refreshDisabled: boolean;
  onRefresh: () => void;
}

/** What the paying wallet lacks, and where to send it. */
export function FundingIssue({ issue, refreshDisabled, onRefresh }: FundingIssueProps) {
  const t = useT();
  // `required` may be missing, and then its row is left out instead of showing an empty amount.
  const { networkName, assetSymbol, available, required, payerAddress } = issue;
  return (
    <>
      <Panel>
        <UCardSectionTitle title={networkName} caption={assetSymbol} />
        <UCardDetailRow
          label={t('ucard.design.balanceAvailable')}
          value={`${available} ${assetSymbol}`}
        />
        {required ? (
          <UCardDetailRow
            label={t('ucard.design.balanceRequired')}
            value={`${required} ${assetSymbol}`}
          />
        ) : null}
      </Panel>
      <Text className={ucardStyles.body}>
        {t('ucard.fundingHelp', { network: networkName, symbol: assetSymbol })}
      </Text>
      <Panel>
        <UCardDetailRow selectable label={t('ucard.design.fundingWallet')} value={payerAddress} />
      </Panel>
      <CopyFundingAddress key={payerAddress} address={payerAddress} />
      <AppButton
        variant="outline"
        text={t('ucard.refreshStatus')}
        disabled={refreshDisabled}
        onPress={onRefresh}
      />
    </>
  );
}

/**
 * Its parent keys it by the address, so another address mounts it anew in the idle state. Without
 * the key, "copied" could stand under an address that was never copied.
 */
function CopyFundingAddress({ address }: { address: string }) {
  const t = useT();
  // Goes from idle to copying, then to copied or failed; a further press starts again at copying.
  const [state, setState] = useState<'idle' | 'copying' | 'copied' | 'failed'>('idle');
  const copy = async () => {
    // Shows the button as loading and takes away the message of the last try, so a second result
    // appears as a fresh one.
    setState('copying');
    try {
      await clipboard.write(address);
      setState('copied');
    } catch (error) {
      // The failure ends here: it is logged and turned into a message, so the press handler
      // doesn't reject.
      captureError(error, { operation: 'ucard_copy_funding_address' });
      setState('failed');
    }
  };
  return (
    <>
      <GradientButton
        text={t('ucard.design.copyFundingAddress')}
        isLoading={state === 'copying'}
        onPress={copy}
      />
      {state === 'copied' || state === 'failed' ? (
        <Text accessibilityLiveRegion="polite" className={`text-center ${ucardStyles.footnote}`}>
          {state === 'copied'
            ? t('ucard.design.fundingAddressCopied')
            : t('ucard.design.fundingAddressCopyFailed')}
        </Text>
      ) : null}
    </>
  );
}
