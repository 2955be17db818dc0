import type { AccountSecurityApi, SecurityScope } from '../records/accountSecurityApi';
import type { SecurityActionInput, SecurityActionRequest } from '../records/securityAction';
import type { SecurityOverview } from '../records/securityOverview';
import { pendingView } from './pendingView';
import type { SecurityCore } from './securityCore';

/** One attempt at an action, on the account as the user saw it. */
export interface SecurityAttempt {
  input: SecurityActionInput;
  scope: SecurityScope;
  api: AccountSecurityApi;
  overview: SecurityOverview;
  /** Under whom it is stored. */
  owner: string;
  /** Of the operation that holds the controller. */
  mine: symbol;
}

/**
 * Stores the request, has it signed, and sends it. It stays stored until the service has confirmed it,
 * unless it never left.
 */
export async function sendSecurityAction(
  core: SecurityCore,
  request: SecurityActionRequest,
  wasSubmitted: boolean,
  { scope, api, overview, owner, mine }: SecurityAttempt,
): Promise<void> {
  const { ports, runs } = core;
  const { intents, socialWallet } = ports;
  const { requestId } = request;
  let isSubmitted = wasSubmitted;

  const sign = async () => {
    const signed = await ports.signing.authenticate((authentication) =>
      ports.signAction({ scope, overview, request, authentication, socialWallet }),
    );
    scope.requireCurrent();
    runs.committed = mine;
    return signed;
  };
  const othersPending = () =>
    core.view().pendingActions.filter((pending) => pending.requestId !== requestId);

  try {
    await intents.saveSecurityActionIntent(owner, request);
    scope.requireCurrent();
    core.show(pendingView([...othersPending(), request]));
    const body = request.action === 'freeze' ? request : await sign();
    if (!('accepted' in body)) {
      await intents.markSecurityActionIntentSubmitted(owner, requestId);
      scope.requireCurrent();
      isSubmitted = true;
      await api.action(body);
    }
    await intents.clearSecurityActionIntent(owner, requestId);
  } catch (error) {
    if (!isSubmitted && (await intents.clearPreparedSecurityActionIntent(owner, requestId))) {
      core.show(pendingView(othersPending()));
    }
    throw error;
  }
}
