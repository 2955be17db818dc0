import { regainMessages } from '@/im/session/regainMessages';
import {
  type SecurityActionInput,
  type SecurityActionRequest,
  sameSecurityActionIntent,
  securityActionRequest,
} from '../records/securityAction';
import { securityActionChannel } from '../records/securityActionIntents';
import { requireSameIntent } from '../records/securityChallenge';
import type { AccountSecurityOperations } from './accountSecurityController';
import { requireActionTarget } from './actionTarget';
import type { SecurityCore } from './securityCore';
import { type SecurityAttempt, sendSecurityAction } from './sendSecurityAction';

type ActionOperations = Pick<AccountSecurityOperations, 'performAction' | 'retryPendingAction'>;

/** Whoever is shut out may have had the user's messages. */
const SHUTS_OUT: ReadonlySet<string> = new Set(['revoke_device', 'revoke_session']);

/** The actions that change the account. Whatever happens to the app, none is done twice. */
export function createSecurityActions(
  core: SecurityCore,
  refresh: () => Promise<void>,
  hold: (work: (mine: symbol) => Promise<void>) => Promise<void>,
): ActionOperations {
  const { ports, runs, view } = core;
  const { intents } = ports;

  const performAction = async (input: SecurityActionInput): Promise<void> => {
    const isFreeze = input.action === 'freeze';
    if (isFreeze ? runs.freeze : runs.holder) return;
    // Whoever has to shut others out can't wait for what runs.
    if (isFreeze) core.endRunning();
    await hold(async (mine) => {
      if (isFreeze) runs.freeze = runs.committed = mine;
      try {
        await perform(input, mine);
        if (SHUTS_OUT.has(input.action)) regainMessages();
        if (runs.committed === mine) runs.committed = null;
        await refresh();
      } finally {
        if (runs.committed === mine) runs.committed = null;
        if (runs.freeze === mine) runs.freeze = null;
      }
    });
  };

  async function perform(input: SecurityActionInput, mine: symbol): Promise<void> {
    const scope = core.scopeForCurrent();
    const { overview } = view();
    if (!overview) throw new Error('ACCOUNT_SECURITY_NOT_READY');
    const owner = core.intentOwner(scope);
    const attempt = { input, scope, api: ports.api(scope), overview, owner, mine };
    const fresh = securityActionRequest(input, overview.version, crypto.randomUUID());
    const stored = (await intents.readSecurityActionIntents(owner)).find(
      ({ request }) => securityActionChannel(request) === securityActionChannel(fresh),
    );
    scope.requireCurrent();
    const request = stored ? await resume(stored.request, attempt) : fresh;
    if (request) {
      await requireActionTarget(input, attempt.api);
      core.requireAction(input.action);
      await sendSecurityAction(core, request, stored?.submitted ?? false, attempt);
    }
    // Whoever took over refreshes for itself.
    scope.requireCurrent();
  }

  /** The stored request as it can be sent again; null when there is nothing to send, or not yet. */
  async function resume(
    stored: SecurityActionRequest,
    { input, api, overview, owner }: SecurityAttempt,
  ): Promise<SecurityActionRequest | null> {
    const { version, requestId } = stored;
    const isSame = sameSecurityActionIntent(
      securityActionRequest(input, version, requestId),
      stored,
    );
    if (!isSame && input.action !== 'freeze') throw new Error('ACCOUNT_SECURITY_PENDING_ACTION');
    const status = await api.request(requestId);
    if (status.accepted) {
      requireSameIntent(status.acceptedRequest, stored);
      await intents.clearSecurityActionIntent(owner, requestId);
      return null;
    }
    const now = status.overview;
    // Whoever freezes an account can't wait to see what else has changed.
    const isUrgent = input.action === 'freeze' && now.permissions.freeze?.allowed;
    // The user has to see the account as it is before they say anything else again.
    if (now.version !== overview.version && !isUrgent) return null;
    return { ...stored, version: Math.max(version, now.version) };
  }

  return {
    performAction,
    retryPendingAction: async (requestId) => {
      const { pendingActions } = view();
      const pending = pendingActions.find((each) => !requestId || each.requestId === requestId);
      if (pending) await performAction(toInput(pending));
    },
  };
}

function toInput(request: SecurityActionRequest): SecurityActionInput {
  const { targetDeviceId, targetSessionId, version: _, requestId: __, ...input } = request;
  return {
    ...input,
    ...(targetDeviceId !== undefined && { targetDeviceId: String(targetDeviceId) }),
    ...(targetSessionId !== undefined && { targetSessionId: String(targetSessionId) }),
  };
}
