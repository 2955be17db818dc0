/*
 * Lists the actions for the whole account, each with a confirming button and, below it, what the
 * service says stands in its way. Everything is read from the shared controller; until its
 * overview is there, the buttons are blocked and no obstacles are shown.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { AccountAction } from '../kit/AccountAction';
import { actionScopeKey } from '../kit/actionScopeKey';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityActionButton } from '../kit/SecurityActionButton';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useAccountLabel } from '../kit/useAccountLabel';
import { useCodeName } from '../kit/useCodeName';
import { useAccountSecurityController } from '../useAccountSecurityController';

/**
 * Also the order on the page. The literal types let each entry serve as a key of the permissions;
 * actions on a single device aren't here, as they need a target.
 */
const ACTIONS = [
  'enroll',
  'verify_network',
  'freeze',
  'unfreeze',
  'recovery_request',
  'recovery_confirm',
] as const;

/** What can be done for the whole account, and why the rest can't be done now. */
export function AccountActions() {
  const t = useT();
  const controller = useAccountSecurityController();
  const { overview, busy, openWallet } = controller;
  const account = useAccountLabel();
  // Undefined while no recovery is known. Only recovery_confirm sends it along.
  const recoveryRequestId = overview?.recovery?.requestId;
  return (
    <SecuritySection title={t('accountSecurity.permissions')}>
      <SecurityActionButton
        action="open"
        scopeKey={actionScopeKey(controller)}
        allowed={overview?.permissions.open?.allowed}
        target={account}
        busy={busy}
        onConfirm={() => void openWallet()}
      />
      <SecurityNote>{t('accountSecurity.enrollHint')}</SecurityNote>
      {ACTIONS.map((action) => (
        <Box key={action} className="gap-[6px]">
          <AccountAction
            action={action}
            target={action === 'recovery_confirm' ? { recoveryRequestId } : undefined}
          />
          <Obstacles action={action} />
        </Box>
      ))}
    </SecuritySection>
  );
}

/**
 * Explains one action's permission. It doesn't look at whether the action is allowed, so reasons,
 * a retry time or a recovery path appear whenever the service sends them.
 */
function Obstacles({ action }: { action: (typeof ACTIONS)[number] }) {
  const t = useT();
  const nameOf = useCodeName();
  const { overview } = useAccountSecurityController();
  const permission = overview?.permissions[action];
  // Without an overview, or without an entry for this action, there is nothing to explain.
  if (!permission) return null;
  const { reasons, retryAt, recoveryPath } = permission;
  // Each reason is its own key, so the list must not repeat one. A code without a text of its own
  // is shown as it came.
  return (
    <>
      {reasons.map((reason) => (
        <SecurityNote key={reason}>{nameOf('accountSecurity.reason_', reason)}</SecurityNote>
      ))}
      {retryAt ? (
        <SecurityValue label={t('accountSecurity.retryAt')} value={formatSecurityTime(retryAt)} />
      ) : null}
      {recoveryPath ? (
        <SecurityValue label={t('accountSecurity.recoveryPath')} value={recoveryPath} />
      ) : null}
    </>
  );
}
