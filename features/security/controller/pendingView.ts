/*
 * Sets the first pending action together with the list, null when that is empty.
 */
import type { AccountSecurityView } from './accountSecurityController';

export function pendingView(
  pendingActions: AccountSecurityView['pendingActions'],
): Pick<AccountSecurityView, 'pendingAction' | 'pendingActions'> {
  return { pendingAction: pendingActions[0] ?? null, pendingActions };
}
