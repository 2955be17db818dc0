import type { OperationAuthorizationProps } from './useStockAuthorization';
import '@/ui/i18n/messages/pelvastra';
import '@/ui/i18n/messages/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import type { PendingAuthorization } from './requestStockAuthorization';
import { useStockAuthorization } from './useStockAuthorization';

/** Has the wallet's owner sign for an operation of the stock account. */
export function PelvastraOperationAuthorization(props: OperationAuthorizationProps) {
  const t = useT();
  const { authorization, pending, isConfirmed, confirm, cancel } = useStockAuthorization(props);
  if (!pending) return null;
  const title = t(`pelvastra.authorization.${pending.action}`);
  return (
    <>
      <ConfirmModal
        title={title}
        isOpen={!isConfirmed}
        onClose={cancel}
        onConfirm={() => void confirm()}
      >
        <Operation pending={pending} />
      </ConfirmModal>
      <AuthorizationDialog title={title} authorization={authorization} />
    </>
  );
}

function Operation({ pending }: { pending: PendingAuthorization }) {
  const t = useT();
  const { withdrawal, externalUid, walletAddress } = pending;
  return (
    <Box className="gap-[10px]">
      <Line>{t('pelvastra.authorization.confirmHelp')}</Line>
      <Line>{t('pelvastra.authorization.stockAccount', { id: externalUid })}</Line>
      {withdrawal ? (
        <>
          <Line>{t('pelvastra.authorization.amount', { ...withdrawal })}</Line>
          <Line>{t('pelvastra.authorization.fee', { ...withdrawal })}</Line>
          <Line>{t('pelvastra.authorization.chain', { id: withdrawal.chainId })}</Line>
          <Line selectable>
            {t('pelvastra.authorization.contract', { address: withdrawal.tokenContract })}
          </Line>
          <Line selectable>
            {t('pelvastra.authorization.recipient', { address: withdrawal.toAddress })}
          </Line>
        </>
      ) : (
        <Line selectable>{t('pelvastra.authorization.wallet', { address: walletAddress })}</Line>
      )}
    </Box>
  );
}

function Line({ children, selectable }: { children: string; selectable?: boolean }) {
  return (
    <Text
      selectable={selectable}
      className="text-[14px] leading-[21px] text-fg-primary web:break-words"
    >
      {children}
    </Text>
  );
}
