import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import type { DepositFlow, DepositState } from './createDepositFlow';
import { isValidDepositAmount } from './isValidDepositAmount';

/** The ways on from where the deposit stands. */
export function DepositActions({ flow, state }: { flow: DepositFlow; state: DepositState }) {
  const t = useT();
  const { busy, networks, network, amount, payment, quote, txHash, error } = state;
  if (!payment) {
    if (!networks?.length) {
      return busy ? null : (
        <AppButton
          variant="outline"
          text={t('pelvastra.deposit.refresh')}
          onPress={() => void flow.load()}
        />
      );
    }
    return (
      <GradientButton
        text={t('pelvastra.deposit.prepare')}
        isLoading={busy}
        disabled={!network || !isValidDepositAmount(amount, network)}
        onPress={() => void flow.create()}
      />
    );
  }
  if (txHash) {
    return payment.status === 'TX_REVERTED' ? null : (
      <GradientButton
        text={t('pelvastra.deposit.retryOriginal')}
        isLoading={busy}
        onPress={() => void flow.retryBroadcast()}
      />
    );
  }
  const canConfirm = quote !== null && error !== 'pelvastra.deposit.quoteChanged';
  return (
    <Box className="gap-[8px]">
      {canConfirm ? (
        <GradientButton
          text={t('pelvastra.deposit.prepare')}
          isLoading={busy}
          onPress={() => void flow.confirm()}
        />
      ) : (
        <GradientButton
          text={t('pelvastra.deposit.refresh')}
          isLoading={busy}
          onPress={() => void flow.requote()}
        />
      )}
      <AppButton
        variant="outline"
        text={t('pelvastra.deposit.editAmount')}
        disabled={busy}
        onPress={() => void flow.startOver()}
      />
    </Box>
  );
}
