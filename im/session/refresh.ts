/*
 * Runs the refreshes of the user's lists as passes that never overlap within one course. A user's
 * wish goes through `refreshNow`, which queues its kinds whatever their age; a background request
 * goes through `refreshWhatIsDue`, which asks the agenda first. Both lead to `start`, whose loop
 * calls `run` until nothing is pending. `run` loads the kinds side by side, records how they went
 * in the agenda and lets `report` write or clear the error. The course lasts as long as its scope
 * is live.
 */
import { captureError } from '@/api/log/captureError';
import { nativeImErrorMessage } from '../model/errorMessage';
import { FIXED_ERROR_TEXTS } from '../model/fixedErrorTexts';
import { getImConnectionRevision, isImConnected } from '../transport/connectionStatus';
import { isImConnecting, isImReady } from '../transport/engine';
import type { NativeImOperations } from './nativeImOperations';
import type { NativeImWriter } from './nativeImWriter';
import { createGroupLists } from './refresh/groupLists';
import {
  RefreshAgenda,
  type RefreshKind,
  type RefreshOutcome,
  type RefreshOutcomes,
} from './refresh/refreshAgenda';
import { refreshNativeImConversations } from './refresh/refreshConversations';
import { refreshDirectories } from './refresh/refreshDirectories';
import { captureNativeImScope, type NativeImScope } from './sessionScope';

interface RefreshOperations
  extends Pick<NativeImOperations, 'refresh' | 'refreshGroupInvites' | 'recordJoinedGroup'> {
  /**
   * Reads the groups alone, past the agenda: no outcome is recorded, and a failure reaches the
   * caller as a rejection.
   */
  readonly refreshGroups: () => Promise<void>;
}

/** Whoever asks meanwhile joins it. */
interface Flight {
  /**
   * Kinds for the next pass. They move to `running` when it begins, so a kind can be in both:
   * being read, and wanted once more.
   */
  readonly pending: Set<RefreshKind>;
  readonly running: Set<RefreshKind>;
  readonly done: Promise<void>;
}

/** The refreshes of one user in one session; another one begins anew. */
interface Course {
  readonly scope: NativeImScope;
  readonly agenda: RefreshAgenda;
  foreground?: Flight;
  background?: Flight;
}

/**
 * What a full refresh covers, and also what has to be fresh before an error is cleared.
 */
const KINDS: readonly RefreshKind[] = ['conversations', 'directories'];

/** Keeps the user's lists up to date. `connect` asks for a connection, in the user's name or by itself. */
export function createNativeImRefresh(
  writer: NativeImWriter,
  connect: (isUsersWish: boolean) => void,
): RefreshOperations {
  const { session } = writer.getState();
  const groupLists = createGroupLists(writer);
  let course: Course | undefined;

  async function run(
    { scope, agenda }: Course,
    kinds: ReadonlySet<RefreshKind>,
    isBackground: boolean,
  ): Promise<void> {
    const { userId } = scope.owner;
    const isReady = isImReady(userId);
    // A connection attempt under way is left alone. The pass goes on without waiting for it:
    // directories can load, conversations count as failed.
    if (!isReady && !isImConnecting(userId)) connect(!isBackground);
    // Taken before anything is read. If the connection changes during the pass, the agenda keeps
    // the older revision and deems the kinds due again; a revision taken afterwards would hide
    // that.
    const connection = getImConnectionRevision();
    const failures: unknown[] = [];

    const refreshConversations = async (): Promise<RefreshOutcome> => {
      // Adds nothing to `failures`, so no error is shown for it, yet the agenda sets a wait before
      // the next try.
      if (!isReady) return 'failed';
      const profiles = isBackground ? 'missing' : 'reload';
      try {
        await refreshNativeImConversations(writer, scope, profiles);
        return 'done';
      } catch (error) {
        // Caught here, because a rejection would end the `Promise.all` below and lose the outcome
        // of the other kind.
        failures.push(error);
        return 'failed';
      }
    };
    const loadDirectories = async (): Promise<RefreshOutcome> => {
      const result = await refreshDirectories(writer, groupLists, scope, isBackground);
      failures.push(...result.failures);
      return result.outcome;
    };
    const work = { conversations: refreshConversations, directories: loadDirectories };
    const outcomes: RefreshOutcomes = new Map(
      await Promise.all([...kinds].map(async (kind) => [kind, await work[kind]()] as const)),
    );
    if (!scope.isLive()) return;
    // Has to come before `report`, which asks the agenda whether both kinds are fresh.
    agenda.record(outcomes, connection);
    report(failures, agenda, isBackground);
  }

  function report(failures: readonly unknown[], agenda: RefreshAgenda, isBackground: boolean) {
    const [error] = failures;
    if (failures.length === 0) {
      // Without a connection the error may be what says so.
      const isWhole = isImConnected() && KINDS.every((kind) => agenda.isFresh(kind));
      // A pass over the conversations alone may leave an error standing: if the directories were
      // last read 60 seconds ago, they are no longer fresh.
      if (isWhole) writer.write({ error: null });
      return;
    }
    captureError(error, { operation: 'native_im_refresh' });
    if (isBackground) return;
    writer.write({ error: nativeImErrorMessage(error, FIXED_ERROR_TEXTS.refreshFailed) });
  }

  /** `end` runs in the same moment in which nobody can join any more. */
  function start(
    of: Course,
    kinds: readonly RefreshKind[],
    isBackground: boolean,
    end: () => void,
  ): Flight {
    const pending = new Set(kinds);
    const running = new Set<RefreshKind>();
    const fly = async () => {
      try {
        // Lets a background pass finish first. Whoever asks in the meantime still lands in
        // `pending` and shares the first foreground pass.
        if (!isBackground) await of.background?.done;
        while (pending.size > 0 && of.scope.isLive()) {
          // Emptying `pending` before the pass lets later requests queue for one more. Two that
          // ask during the first pass add the same kinds to the set, so two passes serve all
          // three.
          for (const kind of pending) running.add(kind);
          pending.clear();
          await run(of, new Set(running), isBackground);
          running.clear();
        }
      } finally {
        // Also runs when a pass throws. Otherwise the ended flight would keep its place, and later
        // requests would get its settled promise.
        end();
      }
    };
    // Begins a moment later, so that the caller has stored the flight before `end` can remove it.
    return { pending, running, done: Promise.resolve().then(fly) };
  }

  function follow(scope: NativeImScope): Course {
    // A new course brings an empty agenda, so nothing read for the former scope counts as fresh.
    if (!course?.scope.isLive()) course = { scope, agenda: new RefreshAgenda() };
    return course;
  }

  function refreshNow(of: Course, kinds: readonly RefreshKind[]): Promise<void> {
    // Kinds that are being read are queued as well: the running pass may have asked before the
    // change that the user wants to see.
    for (const kind of kinds) of.foreground?.pending.add(kind);
    of.foreground ??= start(of, kinds, false, () => {
      of.foreground = undefined;
    });
    return of.foreground.done;
  }

  async function refreshWhatIsDue(of: Course, kinds: readonly RefreshKind[]): Promise<void> {
    // Joins without adding its kinds. If the user's flight reads the conversations only, the
    // directories wait for a later request.
    if (of.foreground) return of.foreground.done;
    const due = kinds.filter((kind) => of.agenda.isDue(kind));
    if (due.length === 0) return;
    for (const kind of due) {
      // Unlike a user's wish, a background request is content with a kind that is being read
      // already.
      if (of.background && !of.background.running.has(kind)) of.background.pending.add(kind);
    }
    of.background ??= start(of, due, true, () => {
      of.background = undefined;
    });
    return of.background.done;
  }

  return {
    ...groupLists,
    refresh: ({ background = false, conversationsOnly = false } = {}) => {
      const scope = captureNativeImScope(session);
      if (!scope) {
        // Without a scope there is nothing to load; only the user's own wish asks for a connection
        // then.
        if (!background) connect(true);
        return Promise.resolve();
      }
      const kinds = conversationsOnly ? (['conversations'] as const) : KINDS;
      return background ? refreshWhatIsDue(follow(scope), kinds) : refreshNow(follow(scope), kinds);
    },
  };
}
