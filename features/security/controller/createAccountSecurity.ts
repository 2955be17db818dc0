/*
 * Ties the parts of the security centre to one store and one shared core. `follow` compares the
 * surroundings with those it saw last; a difference empties the view, ends what runs and
 * refreshes, provided that there is somebody to ask for. Work that has to run alone goes through
 * `hold`, which looks after `busy` and reports failures. `start` puts the operations into the
 * store, and the function it gives puts the placeholders back.
 */
import type { AccountSecurityOperations, SecurityReviewInput } from './accountSecurityController';
import { FIRST_ACCOUNT_SECURITY, NOTHING_KNOWN } from './firstAccountSecurity';
import { createSecurityActions } from './securityActions';
import { type AccountSecurityStore, createSecurityCore, type SecurityPorts } from './securityCore';
import { explainSecurityFailure } from './securityFailure';
import { createSecurityLists } from './securityLists';
import { createSecurityRefresh } from './securityRefresh';
import { type SecuritySurroundings, securityAbsence } from './securitySurroundings';

export interface AccountSecurity {
  /** Gives a function that ends it. */
  start(): () => void;
  /** To be called whenever the surroundings or the signing account may have changed. */
  follow(scopeKey: string): void;
}

/** Runs the security centre for whoever is here, and starts anew with each change of that. */
export function createAccountSecurity(
  store: AccountSecurityStore,
  ports: SecurityPorts,
): AccountSecurity {
  // Null before the first `follow` and after the end: `requireAction` then grants nothing, and the
  // next `follow` starts anew even if nothing has changed.
  let followed: (SecuritySurroundings & { scopeKey: string }) | null = null;

  const isFollowed = (now: SecuritySurroundings) =>
    followed?.identity === now.identity && followed.session === now.session;
  const core = createSecurityCore(store, ports, isFollowed);
  const { runs, view, show } = core;
  // Without its `holder` mark an operation for the former account neither shows an error nor
  // resets `busy`. Without the `freeze` mark the next account can be frozen at once.
  const release = () => Object.assign(runs, { holder: null, freeze: null, committed: null });
  const { refresh, forgetOutage } = createSecurityRefresh(core, () =>
    followSurroundings(view().scopeKey),
  );

  function followSurroundings(scopeKey: string): boolean {
    const next = { ...ports.surroundings(), scopeKey };
    if (followed && isSameSurroundings(followed, next)) return false;
    // Has to come before `startAnew`: the refresh can call this function again, and must then get
    // false for the same surroundings instead of another start.
    followed = next;
    startAnew(next, scopeKey);
    return true;
  }

  function startAnew(surroundings: SecuritySurroundings, scopeKey: string): void {
    release();
    forgetOutage();
    const absence = securityAbsence(surroundings);
    // Empties the view before the refresh, so that nothing of the former account is seen while the
    // new overview is on its way.
    core.endRunning({
      ...NOTHING_KNOWN,
      listRound: view().listRound + 1,
      terminal: surroundings.session.terminalStatus !== null,
      visible: surroundings.isActive && !surroundings.isLocked,
      scopeKey,
      error: absence === null ? null : explainSecurityFailure(new Error(absence)),
    });
    if (!absence) void refresh();
  }

  /** Only while it holds the controller does an operation have a say in what is shown. */
  async function hold(work: (mine: symbol) => Promise<void>): Promise<void> {
    const mine = Symbol('security operation');
    runs.holder = mine;
    show({ busy: true });
    try {
      await work(mine);
    } catch (error) {
      if (runs.holder === mine) core.fail(error);
    } finally {
      // A freeze or a new start may have taken over during the work; `busy` is then no longer this
      // operation's to reset.
      if (runs.holder === mine) {
        runs.holder = null;
        show({ busy: false });
      }
    }
  }

  const holdIfFree = async (work: () => Promise<void>) => {
    if (!runs.holder) await hold(work);
  };

  const lists = createSecurityLists(core, refresh);
  const { socialWallet } = ports;

  async function review({ targetSocialAccountId, ...decision }: SecurityReviewInput) {
    const scope = core.scopeForCurrent();
    const { overview } = view();
    if (!overview?.canReviewRecovery) throw new Error('ACCOUNT_SECURITY_NOT_READY');
    const target = Number(targetSocialAccountId);
    const isTarget = Number.isSafeInteger(target) && target >= 1;
    // Only the plain decimal form passes, so the id that is signed is the one the list showed: '7'
    // is taken, but '07' and '1e3' are refused, as they would come back as '7' and '1000'.
    if (!isTarget || String(target) !== targetSocialAccountId) {
      throw new Error('ACCOUNT_SECURITY_INVALID_TARGET');
    }
    const request = { targetSocialAccountId: target, ...decision };
    const signed = await ports.signing.authenticate((authentication) =>
      ports.signReview({ scope, overview, request, authentication, socialWallet }),
    );
    // The account may have changed while the user authenticated; the signed review must not be
    // sent then.
    scope.requireCurrent();
    await ports.api(scope).review(signed);
    await refresh();
    await lists.loadRecoveryReviews();
  }

  const operations: AccountSecurityOperations = {
    ...lists,
    ...createSecurityActions(core, refresh, hold),
    refresh,
    reviewRecovery: (input) => holdIfFree(() => review(input)),
    openWallet: () =>
      holdIfFree(async () => {
        // Checked here, and handed on so that the wallet can repeat the check later: each call
        // reads the permission as it is at that moment.
        const requireOpen = () => core.requireAction('open');
        requireOpen();
        await socialWallet.open(core.scopeForCurrent(), requireOpen);
        await refresh();
      }),
    reverifyDevice: async () => {
      const { identity, isLocked, isActive } = ports.surroundings();
      if (isLocked || !isActive) return;
      await holdIfFree(async () => {
        await ports.reverify();
        // Only the identity must be the same as before. A session may well be another one after
        // signing in anew.
        if (ports.surroundings().identity !== identity) {
          throw new Error('ACCOUNT_SECURITY_SCOPE_CHANGED');
        }
        await refresh();
      });
    },
    requireAction: core.requireAction,
    scopeForCurrent: core.scopeForCurrent,
  };

  return {
    start: () => {
      store.setState(operations);
      return () => {
        followed = null;
        release();
        core.endRunning();
        // Replaces the whole state, operations included, but keeps the raised epoch. Starting from
        // 0 again could make an old scope's epoch match once more.
        store.setState({ ...FIRST_ACCOUNT_SECURITY, epoch: view().epoch }, true);
      };
    },
    follow: followSurroundings,
  };
}

function isSameSurroundings<Surroundings extends object>(
  one: Surroundings,
  other: Surroundings,
): boolean {
  // Compares the values one level deep, objects by reference: a newly built session counts as a
  // change even with equal contents.
  const names = Object.keys(one) as (keyof Surroundings)[];
  return names.every((name) => one[name] === other[name]);
}
