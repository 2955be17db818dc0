/*
 * Turns the status of a funds controller into a notice and, where one helps, a button: retry,
 * verify the phone or prove ownership. The component holds no state of its own; presses go back to
 * the controller, whose next state decides what is drawn. A signed-out phone takes precedence over
 * retry and login, because its notice and button replace both. The credential dialog is mounted
 * along with the notice, so it is gone once the component returns null.
 */
import '@/ui/i18n/messages/ticketFunds';
import { router } from 'expo-router';
import { useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionOwner,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { supportsLegacyActivities } from '@/config/deploymentSwitches';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import type { TicketFundsController, TicketFundsStatus } from './ticketFunds';

interface TicketFundsAccessProps {
  controller: TicketFundsController;
  /** One row, for dense screens. */
  compact?: boolean;
  /** The account answers, its balance does not. */
  balanceUnavailable?: boolean;
  /**
   * Used when the status is ready but the balance is missing. Without it, that case shows the text
   * and no button.
   */
  onRetryBalance?: () => void;
  /** Of the compact form. */
  surfaceColor?: string;
  /**
   * Reaches the notices in both forms, while surfaceColor is applied in the compact one alone.
   */
  textColor?: string;
  /** Last of the compact form's classes. */
  className?: string;
}

/** Says why there is nothing of the funds account to show, and offers what helps. */
export function TicketFundsAccess(props: TicketFundsAccessProps) {
  const { controller, compact = false, balanceUnavailable = false, onRetryBalance } = props;
  const { status, credentialError, credentialModalOpen, verifying } = controller;
  const t = useT();
  // The hook stands first in the condition so that it runs on every render; behind the status
  // check, && would skip it at times and break React's order of hooks.
  const isPhoneSignedOut =
    useIsPhoneSignedOut() && (status === 'unavailable' || status === 'unsigned');
  if (status === 'noFundsAccount' || (status === 'ready' && !balanceUnavailable)) return null;

  // Has entries for the two statuses that can be retried. They repeat different things: ready asks
  // for the balance again, unavailable restores the whole session.
  const retries = {
    ready: onRetryBalance,
    unavailable: () => void controller.refresh(),
  };
  // Also narrows the status to the keys of retries, so a new status that can be retried needs an
  // entry there as well.
  const canRetry = status === 'ready' || (status === 'unavailable' && !isPhoneSignedOut);
  const retry = canRetry ? retries[status] : undefined;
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
          {t(isPhoneSignedOut ? 'ticketFunds.phoneSignedOut' : noticeKey(status))}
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
      {isPhoneSignedOut ? (
        <AppButton
          size="sm"
          text={t('ticketFunds.verifyPhone')}
          onPress={() => router.push('/config/security-account')}
        />
      ) : null}
      {status === 'unsigned' && !isPhoneSignedOut ? (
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

/**
 * The component has returned before this for a ready account with a balance, so ready can only
 * mean here that the balance is missing.
 */
function noticeKey(status: Exclude<TicketFundsStatus, 'noFundsAccount'>): MessageKey {
  if (status === 'ready') return 'ticketFunds.balanceUnavailable';
  // No wallet would help there.
  if (status === 'unsupported' && !supportsLegacyActivities()) return 'ticketFunds.notOffered';
  // Whatever is left uses its own name as the key, for example unsigned gives
  // ticketFunds.unsigned. A new status therefore needs a message of that name.
  return `ticketFunds.${status}`;
}

/** Its session was revoked: until the phone is verified again, nobody answers it. */
function useIsPhoneSignedOut(): boolean {
  // Subscribes to the session's owner, so the notice changes as soon as the terminal status is set
  // or cleared, without a refresh of the controller.
  const owner = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionOwner);
  return owner.terminalStatus !== null;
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

/**
 * While the dialog is open it shows the credential error as its hint; the component above repeats
 * the error as a notice only once the dialog is closed.
 */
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
