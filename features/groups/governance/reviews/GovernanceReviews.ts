import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImGovernanceReviewPage } from '@/im/model/groups/governanceReviewRecords';
import { listImGovernanceReviews } from '@/im/requests/groups/governanceReviews';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import { governanceErrorCode } from '@/im/session/groups/governance/governanceErrorCode';
import { LatestWork } from '@/platform/queue/LatestWork';
import type { ReviewWrite } from './reviewWrites';

interface ReviewsState {
  readonly page: ImGovernanceReviewPage | null;
  readonly loading: boolean;
  /** An UPPER_SNAKE code. */
  readonly error: string | null;
  readonly busy: boolean;
  /** Sent, and nobody knows what came of it: nothing else is done before that is clear. */
  readonly pending: ReviewWrite | null;
}

interface ReviewsPorts {
  readonly groupId: string;
  readonly isCurrent: () => boolean;
  /** Throws once the user or the group is another one. */
  readonly requireCurrent: () => void;
}

/** The cases of a group, and one change of them at a time. */
export class GovernanceReviews extends StateHolder<ReviewsState> {
  readonly #ports: ReviewsPorts;
  readonly #reads = new LatestWork();

  constructor(ports: ReviewsPorts) {
    super({ page: null, loading: false, error: null, busy: false, pending: null });
    this.#ports = ports;
  }

  readonly load = async (): Promise<void> => {
    const { groupId, isCurrent } = this.#ports;
    if (!isCurrent()) return;
    const isLast = this.#reads.begin(isCurrent);
    this.change({ loading: true });
    try {
      const page = await listImGovernanceReviews(groupId);
      if (isLast()) this.change({ page, error: null, loading: false });
    } catch (error) {
      if (isLast()) this.change({ error: governanceErrorCode(error), loading: false });
    }
  };

  /** While the outcome of a change is in doubt, only that one may run, again. */
  readonly run = async (write: ReviewWrite, onDone: () => Promise<void>): Promise<void> => {
    const { isCurrent, requireCurrent } = this.#ports;
    const { busy, pending } = this.getState();
    if (busy || !isCurrent() || (pending && pending !== write)) return;
    this.change({ busy: true, error: null });
    let isSent = false;
    try {
      const proof = await write.sign?.();
      requireCurrent();
      isSent = true;
      await write.send(proof);
      if (!isCurrent()) return;
      this.change({ pending: null });
      await Promise.all([this.load(), onDone()]);
      if (isCurrent()) this.change({ busy: false });
    } catch (error) {
      if (!isCurrent()) return;
      const isInDoubt = isSent && !isDefiniteRefusal(error);
      this.change({ pending: isInDoubt ? write : null });
      await this.load();
      if (isCurrent()) this.change({ busy: false, error: governanceErrorCode(error) });
    }
  };
}
