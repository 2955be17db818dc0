import type { AccountSecurityView } from '../controller/accountSecurityController';

/** The state of the account that a question to the user is about; another one closes the question. */
export function actionScopeKey(
  view: Pick<AccountSecurityView, 'overview' | 'epoch' | 'scopeKey'>,
): string {
  const { overview, epoch, scopeKey } = view;
  return [overview?.socialAccountId, overview?.version, epoch, scopeKey].join(':');
}
