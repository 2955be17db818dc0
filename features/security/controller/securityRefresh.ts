import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { SecurityScope } from '../records/accountSecurityApi';
import { requireSameIntent } from '../records/securityChallenge';
import type { SecurityOverview } from '../records/securityOverview';
import { EMPTY_LISTS } from './firstAccountSecurity';
import { pendingView } from './pendingView';
import type { SecurityCore } from './securityCore';
import { isSecurityServiceDown } from './securityFailure';
import { securityAbsence } from './securitySurroundings';

export interface SecurityRefresh {
  refresh(): Promise<void>;
  /** The service may be asked again. */
  forgetOutage(): void;
}

/**
 * Loads what is known of the account, and finds out what became of actions without an answer.
 * `follow` takes in changed surroundings, and tells whether there were any: it has then refreshed itself.
 */
export function createSecurityRefresh(core: SecurityCore, follow: () => boolean): SecurityRefresh {
  const { ports, view, show } = core;
  let run = 0;
  let isDown = false;

  async function refresh(): Promise<void> {
    const surroundings = ports.surroundings();
    const absence = securityAbsence(surroundings);
    if (absence) {
      core.fail(new Error(absence));
    } else if (surroundings.isOffered === null) {
      await refreshCapabilities();
    } else if (isDown || !surroundings.isOffered) {
      show({ error: 'accountSecurity.unavailable' });
    } else {
      await load();
    }
  }

  /** Without them the page would stay empty, and never say why. */
  async function refreshCapabilities(): Promise<void> {
    const { epoch } = view();
    show({ loading: true });
    await ports.refreshCapabilities();
    if (view().epoch !== epoch || follow()) return;
    show({ loading: false, error: 'accountSecurity.error' });
  }

  async function load(): Promise<void> {
    const scope = core.scopeForCurrent();
    run += 1;
    const mine = run;
    show({ loading: true });
    try {
      const overview = await read(scope);
      if (mine === run) accept(overview);
    } catch (error) {
      if (mine === run && stillHolds(scope.requireCurrent)) forget(error);
    } finally {
      if (mine === run) show({ loading: false });
    }
  }

  async function read(scope: SecurityScope): Promise<SecurityOverview> {
    const api = ports.api(scope);
    const owner = core.intentOwner(scope);
    let overview = await api.overview();
    const intents = await ports.intents.readSecurityActionIntents(owner);
    scope.requireCurrent();
    for (const { request } of intents) {
      const status = await api.request(request.requestId);
      scope.requireCurrent();
      if (!status.accepted) continue;
      requireSameIntent(status.acceptedRequest, request);
      await ports.intents.clearSecurityActionIntent(owner, request.requestId);
      scope.requireCurrent();
      if (status.overview.version >= overview.version) overview = status.overview;
    }
    // An action may have stored or dropped its own meanwhile.
    const open = await ports.intents.readSecurityActionIntents(owner);
    scope.requireCurrent();
    show(pendingView(open.map(({ request }) => request)));
    return overview;
  }

  function accept(overview: SecurityOverview): void {
    // The action refreshes when it is done.
    if (core.runs.committed) return;
    const { overview: held, listRound } = view();
    const known = { overview, error: null };
    if (!held || stateOf(held) === stateOf(overview)) show(known);
    else core.endRunning({ ...EMPTY_LISTS, ...known, listRound: listRound + 1 });
  }

  function forget(error: unknown): void {
    isDown = isSecurityServiceDown(error);
    if (isDown) show({ error: 'accountSecurity.unavailable' });
    else core.fail(error);
    show({ ...EMPTY_LISTS, overview: null, pendingAction: null, pendingActions: [] });
  }

  return {
    refresh,
    forgetOutage: () => {
      isDown = false;
    },
  };
}

/** Another one makes out of date what the user was asked, and every list. */
function stateOf(overview: SecurityOverview): string {
  const { version, frozen, currentDeviceState, currentNetwork, permissions } = overview;
  return JSON.stringify([version, frozen, currentDeviceState, currentNetwork, permissions]);
}
