import type { DepositProps } from './useDepositFlow';
import '@/ui/i18n/messages/pelvastraDeposit';
import '@/ui/i18n/messages/ticketFunds';
import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import { DepositActions } from './DepositActions';
import { DepositForm } from './DepositForm';
import { DepositQuote } from './DepositQuote';
import { useDepositFlow } from './useDepositFlow';

/** Moves USDT from the selected account into the stock funding account. */
export function PelvastraDeposit(props: DepositProps) {
  const t = useT();
  const { flow, state, recovery, authorization } = useDepositFlow(props);
  const { close } = props.request;
  return (
    <>
      <BottomSheet isOpen onClose={close} avoidKeyboard>
        <SheetHeader title={t('pelvastra.deposit.fundAccount')} onClose={close} />
        <Box className="gap-[14px] p-[18px]">
          {state.payment ? (
            <DepositQuote payment={state.payment} quote={state.quote} />
          ) : (
            <DepositForm flow={flow} state={state} address={authorization.address} />
          )}
          {state.error ? (
            <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
              {t(state.error)}
            </Text>
          ) : null}
          <DepositActions flow={flow} state={state} />
        </Box>
      </BottomSheet>
      <AuthorizationDialog title={t('pelvastra.deposit.prepare')} authorization={authorization} />
      <EvmSendRecoveryDialogs controller={recovery} />
    </>
  );
}
