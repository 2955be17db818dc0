/*
 * Keeps one paged list of private requests and carries out the user's decisions on them. Loads run
 * through `#load`, where `LatestWork` tells whether a newer one has begun; decisions and blocks
 * run through `#workOn`, which admits one at a time. After a success the list isn't edited but
 * read again from its first page. Changes of state pass through `#patch`, which drops them once
 * `#isCurrent` answers false; only the release of the busy mark goes round it.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import { invalidateImPrivateBlocks } from '@/im/requests/privateBlocks';
import {
  decideImPrivateGovernance,
  type ImPrivateDecision,
  type ImPrivateRequestView,
  listImPrivateRequestPage,
  privateGovernanceRequestId,
} from '@/im/requests/privateGovernance';
import type { ImPrivateRequest } from '@/im/requests/privateGovernanceRecords';
import { blockImSocialUser } from '@/im/requests/relationships';
import { type ImMessageReport, reportImMessage } from '@/im/requests/reportImMessage';
import { invalidateNativeImPrivateAccess } from '@/im/session/caches/privateCaches';
import { LatestWork } from '@/platform/queue/LatestWork';

type Action = 'allow' | 'ignore';

export interface PrivateRequestsState {
  readonly items: readonly ImPrivateRequest[];
  /**
   * Left `undefined` when no page follows, which makes `loadMore` do nothing.
   */
  readonly nextCursor?: string;
  readonly loading: boolean;
  /** Whose request is being worked on. */
  readonly busyUserId: string | null;
  readonly error:
    | 'social.privateGovernanceLoadFailed'
    | 'social.privateGovernanceUpdateFailed'
    | 'social.privateGovernanceReportFailed'
    | 'social.privateBlockFailed'
    | null;
  /** Under which the last reports are looked into. */
  readonly caseId: string | null;
}

/** Messages that go to the service with the block. */
export interface PrivateReport {
  readonly messageIds: readonly string[];
  readonly reason: ImMessageReport['reason'];
}

/** The people who would like to write to the user, in one of the two lists. */
export class PrivateRequests extends StateHolder<PrivateRequestsState> {
  readonly #view: ImPrivateRequestView;
  readonly #ownUserId: string;
  /**
   * Asked again after waiting, because the answer can change while a request is under way.
   */
  readonly #isCurrent: () => boolean;
  readonly #onAllowed: () => void;
  /** Decisions whose answers were lost, by person and action: sent again, they count once. */
  readonly #unanswered = new Map<string, ImPrivateDecision>();
  /**
   * First and later pages share it, so a reload also overtakes a later page that is still on its
   * way.
   */
  readonly #loads = new LatestWork();

  constructor(
    view: ImPrivateRequestView,
    ownUserId: string,
    isCurrent: () => boolean,
    onAllowed: () => void,
  ) {
    // Starts as loading before anything is asked for, so the screen doesn't call the list empty
    // ahead of `open`.
    super({ items: [], loading: true, busyUserId: null, error: null, caseId: null });
    this.#view = view;
    this.#ownUserId = ownUserId;
    this.#isCurrent = isCurrent;
    this.#onAllowed = onAllowed;
  }

  /** Whenever the list comes to the front. */
  readonly open = async (): Promise<void> => {
    // A new visit starts afresh: a press from now on gets a new request id, even if an earlier
    // answer was lost.
    this.#unanswered.clear();
    await this.reload();
  };

  readonly reload = async (): Promise<void> => {
    await this.#load('native_im_private_requests_load');
  };

  readonly loadMore = async (): Promise<void> => {
    const { nextCursor, loading } = this.getState();
    // Without the check of `loading`, a second press would ask for the same page again.
    if (nextCursor === undefined || loading) return;
    await this.#load('native_im_private_requests_page', nextCursor);
  };

  readonly decide = async (request: ImPrivateRequest, action: Action): Promise<void> => {
    const { userId: targetUserId, permissionVersion: expectedVersion } = request;
    const key = `${targetUserId}:${action}`;
    const requestId = privateGovernanceRequestId();
    // Say a decision went out with version 4 and its answer was lost. Pressed again while the
    // request is still at 4, 4 >= 4 holds and the stored decision is sent with its old
    // `requestId`. If the reload has brought version 5, 4 >= 5 fails and a new decision with a new
    // id is made.
    const unanswered = this.#unanswered.get(key);
    // Once the service has moved on, the earlier decision could only be refused.
    const isRepeated = unanswered !== undefined && unanswered.expectedVersion >= expectedVersion;
    const decision = isRepeated ? unanswered : { targetUserId, action, requestId, expectedVersion };
    await this.#workOn(request, async () => {
      // Stored before the call, so that a failure of unknown outcome leaves it for the next press.
      // It's done inside the work, so a press that `#workOn` turns away stores nothing.
      this.#unanswered.set(key, decision);
      try {
        await decideImPrivateGovernance(decision);
        if (!this.#isCurrent()) return;
        if (action === 'allow') this.#onAllowed();
        this.#unanswered.delete(key);
        await this.#showChange();
      } catch (error) {
        captureError(error, { operation: 'native_im_private_request_decision' });
        // A definite refusal is an answer, so there is nothing to repeat. After other errors the
        // decision may have counted, and it is kept.
        if (isDefiniteRefusal(error)) this.#unanswered.delete(key);
        if (!this.#isCurrent()) return;
        await this.reload();
        // Set after the reload, because `#load` clears the error as it starts and would wipe this
        // one.
        this.#patch({ error: 'social.privateGovernanceUpdateFailed' });
      }
    });
  };

  /** Reports first, where there is a report: no block is made when one fails. */
  readonly block = async (request: ImPrivateRequest, report?: PrivateReport): Promise<void> => {
    await this.#workOn(request, async () => {
      // Case ids of an earlier block would otherwise stay on screen beside the new attempt.
      this.#patch({ caseId: null });
      try {
        if (report) await this.#report(request, report);
        // `#report` returns without an error when the identity has changed, so this check is what
        // keeps the block from following.
        if (!this.#isCurrent()) return;
        await this.#blockSender(request);
        if (this.#isCurrent()) await this.#showChange();
      } catch (error) {
        captureError(error, { operation: 'native_im_private_request_block_report' });
        // The message depends on whether a report was given, not on which of the two steps failed.
        this.#patch({
          error: report ? 'social.privateGovernanceReportFailed' : 'social.privateBlockFailed',
        });
      }
    });
  };

  async #load(operation: string, cursor?: string): Promise<void> {
    if (!isGovernanceOffered() || !this.#isCurrent()) return;
    const isLatest = this.#loads.begin(this.#isCurrent);
    this.#patch({ loading: true, error: null });
    try {
      const { requests, nextCursor } = await listImPrivateRequestPage(this.#view, cursor);
      // An answer that comes after a newer load has begun is dropped, or it would overwrite the
      // newer list.
      if (!isLatest()) return;
      const { items } = this.getState();
      // A first page replaces the list and a later one is merged into it. `nextCursor` is written
      // even when `undefined`, since that ends the paging.
      this.#patch({
        items: cursor === undefined ? requests : mergeRequests(items, requests),
        nextCursor,
      });
    } catch (error) {
      captureError(error, { operation });
      if (isLatest()) this.#patch({ error: 'social.privateGovernanceLoadFailed' });
    } finally {
      // An overtaken load leaves the mark alone, as the newer one may still be running.
      if (isLatest()) this.#patch({ loading: false });
    }
  }

  /** One request at a time. */
  async #workOn({ userId }: ImPrivateRequest, work: () => Promise<void>): Promise<void> {
    // A press while another request is busy is dropped, not queued. Nothing is awaited between
    // this check and setting the mark, so two quick presses can't both get through.
    if (!isGovernanceOffered() || !this.#isCurrent() || this.getState().busyUserId !== null) return;
    this.#patch({ busyUserId: userId, error: null });
    try {
      await work();
    } finally {
      // Calls `change` directly, because `#patch` would skip it after a change of identity and
      // leave the list locked.
      this.change({ busyUserId: null });
    }
  }

  /**
   * Goes through the preview and not through `messageIds`, since the preview has the text that
   * each report carries. Messages are reported one after another, and the first failure ends the
   * loop while the earlier reports have already been sent.
   */
  async #report({ userId, preview }: ImPrivateRequest, report: PrivateReport): Promise<void> {
    const { messageIds, reason } = report;
    const caseIds: string[] = [];
    for (const { messageId, text } of preview) {
      if (!messageIds.includes(messageId)) continue;
      const { caseId } = await reportImMessage({
        conversationType: 'PRIVATE',
        targetUserId: userId,
        senderUserId: userId,
        messageUId: messageId,
        content: text,
        reason,
      });
      if (!this.#isCurrent()) return;
      // An answer without a case id counts as a failure, which also stops `block` before the
      // sender is blocked.
      if (!caseId) throw new Error('Missing private report case ID');
      caseIds.push(String(caseId));
    }
    // Shown only when all chosen messages are reported; cases 7 and 9 give "7, 9".
    this.#patch({ caseId: caseIds.join(', ') });
  }

  async #blockSender({ socialUid }: ImPrivateRequest): Promise<void> {
    // Throws instead of answering, so that a change of identity ends the work it is called from.
    const requireCurrent = () => {
      if (!this.#isCurrent()) throw new Error('IM request identity changed');
    };
    try {
      await blockImSocialUser(socialUid, { requireCurrent });
    } finally {
      // Done after a failure as well: a lost answer doesn't tell whether the block was made, so
      // the cached blocks can't be relied on.
      invalidateImPrivateBlocks(this.#ownUserId);
    }
  }

  async #showChange(): Promise<void> {
    // The chat with this person shows what it last heard of the request.
    invalidateNativeImPrivateAccess();
    await this.reload();
  }

  #patch(changes: Partial<PrivateRequestsState>): void {
    if (this.#isCurrent()) this.change(changes);
  }
}

/** Who is listed already keeps the place. */
function mergeRequests(
  items: readonly ImPrivateRequest[],
  newer: readonly ImPrivateRequest[],
): readonly ImPrivateRequest[] {
  // A `Map` keeps the place of a key's first entry but the value of its last: [A1, B1] and [B2,
  // C1] become [A1, B2, C1]. Pages can overlap when the list moves between two loads.
  return [...new Map([...items, ...newer].map((item) => [item.userId, item])).values()];
}
