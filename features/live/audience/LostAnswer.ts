import type { ImLiveMicRequest } from '@/im/model/live/liveSpeakers';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { clock } from '@/platform/clock/clock';

const WAIT_MS = 60_000;

/** When an answer gets lost, the service may have acted all the same: its request is found later. */
export class LostAnswer {
  private awaitedUntil = 0;

  forget(): void {
    this.awaitedUntil = 0;
  }

  /** A refusal of the second try says nothing against the first. */
  async watch<Answer>(answer: Promise<Answer>): Promise<Answer> {
    try {
      const arrived = await answer;
      this.forget();
      return arrived;
    } catch (error) {
      if (imRequestFailureStatus(error) === undefined) this.awaitedUntil = clock.now() + WAIT_MS;
      throw error;
    }
  }

  /** An invitation isn't it: nobody has said yes to that. */
  isFoundIn({ status }: ImLiveMicRequest): boolean {
    const isFound =
      clock.now() < this.awaitedUntil && (status === 'pending' || status === 'approved');
    if (isFound) this.forget();
    return isFound;
  }
}
