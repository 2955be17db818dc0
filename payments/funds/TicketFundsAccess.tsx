import '@/ui/i18n/messages/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import type { TicketFundsController } from './ticketFunds';

interface TicketFundsAccessProps {
  controller: TicketFundsController;
  /** One row, for dense screens. */
  compact?: boolean;
  /** The account answers, its balance does not. */
  balanceUnavailable?: boolean;
  onRetryBalance?: () => void;
  /** Of the compact form. */
  surfaceColor?: string;
  textColor?: string;
  /** Last of the compact form's classes. */
  className?: string;
}

/** Says why there is nothing of the funds account to show, and offers what helps. */
export function TicketFundsAccess(props: TicketFundsAccessProps) {
  const { controller, compact = false, balanceUnavailable = false, onRetryBalance } = props;
  const { status, credentialError, credentialModalOpen, verifying } = controller;
  const t = useT();
  if (status === 'noFundsAccount' || (status === 'ready' && !balanceUnavailable)) return null;

  const retries = {
    ready: onRetryBalance,
    unavailable: () => void controller.refresh(),
  };
  const retry = status === 'ready' || status === 'unavailable' ? retries[status] : undefined;
  return (
    <Box
      className={
        compact
          ? cn(
              'gap-[8px] rounded-[12px] bg-brand-cancel-surface px-[16px] py-[8px]',
              props.className,
            )
          : 'gap-[12px]'
      }
      style={compact && props.surfaceColor ? { backgroundColor: props.surfaceColor } : undefined}
    >
      <Box className={compact ? 'flex-row items-center gap-[8px]' : 'gap-[12px]'}>
        <Notice color={props.textColor} isRow={compact}>
          {t(status === 'ready' ? 'ticketFunds.balanceUnavailable' : `ticketFunds.${status}`)}
        </Notice>
        {retry ? (
          <AppButton
            variant={compact ? 'ghost' : 'solid'}
            size="sm"
            className={compact ? 'w-auto' : undefined}
            text={t('common.retry')}
            onPress={retry}
          />
        ) : null}
      </Box>
      {credentialError && !credentialModalOpen ? (
        <Notice color={props.textColor}>{t(`ticketFunds.${credentialError}`)}</Notice>
      ) : null}
      {status === 'unsigned' ? (
        <AppButton
          size="sm"
          text={t(verifying ? 'ticketFunds.verifying' : 'ticketFunds.verifyOwnership')}
          disabled={verifying}
          onPress={controller.login}
        />
      ) : null}
      <CredentialDialog controller={controller} />
    </Box>
  );
}

interface NoticeProps {
  color?: string;
  isRow?: boolean;
  children: string;
}

function Notice({ color, isRow = false, children }: NoticeProps) {
  return (
    <Text
      accessibilityLiveRegion="polite"
      size="sm"
      className={isRow ? 'min-w-0 flex-1 text-fg-secondary' : 'text-fg-secondary'}
      style={color ? { color } : undefined}
    >
      {children}
    </Text>
  );
}

function CredentialDialog({ controller }: Pick<TicketFundsAccessProps, 'controller'>) {
  const { credentialError } = controller;
  const t = useT();
  return (
    <SigningCredentialDialog
      title={t('ticketFunds.authorize')}
      isOpen={controller.credentialModalOpen}
      kind={controller.credentialKind}
      hint={credentialError ? t(`ticketFunds.${credentialError}`) : undefined}
      isBlocked={controller.verifying}
      onClose={controller.cancelLogin}
      onConfirm={controller.submitCredential}
    />
  );
}
