import type { SecurityAction, SecurityActionInput } from '../records/securityAction';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { actionScopeKey } from './actionScopeKey';
import { SecurityActionButton } from './SecurityActionButton';
import { useAccountLabel } from './useAccountLabel';

interface AccountActionProps {
  action: SecurityAction;
  /** The device or session that it applies to, for the user to read; the whole account without one. */
  subject?: string;
  /** The same for the service. */
  target?: Pick<SecurityActionInput, 'targetDeviceId' | 'targetSessionId' | 'recoveryRequestId'>;
}

export function AccountAction({ action, subject, target }: AccountActionProps) {
  const controller = useAccountSecurityController();
  const { overview, busy, performAction } = controller;
  const account = useAccountLabel();
  return (
    <SecurityActionButton
      action={action}
      scopeKey={actionScopeKey(controller)}
      allowed={overview?.permissions[action]?.allowed}
      target={subject ? `${account} / ${subject}` : account}
      // Whoever has to freeze the account can't wait for anything else.
      busy={busy && action !== 'freeze'}
      onConfirm={(reason) => void performAction({ action, ...target, reason })}
    />
  );
}
