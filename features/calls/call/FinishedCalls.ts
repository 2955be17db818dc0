import { captureError } from '@/api/log/captureError';
import type { CallEndReason } from './callState';

type EndOnService = (reservationId: string, reason: string) => Promise<void>;

interface End {
  /** Null for a call that the service itself has ended. */
  readonly reason: CallEndReason | null;
  isSettled: boolean;
}

/** The calls that this device is through with, so that none of them rings again. */
export class FinishedCalls {
  readonly #ends = new Map<string, End>();

  constructor(private readonly endOnService: EndOnService) {}

  has(reservationId: string): boolean {
    return this.#ends.has(reservationId);
  }

  /** The calls whose end the service has been told, or should have been. */
  listTold(): ReadonlySet<string> {
    const told = [...this.#ends].filter(([, { reason, isSettled }]) => reason && isSettled);
    return new Set(told.map(([reservationId]) => reservationId));
  }

  note(reservationId: string): void {
    this.#ends.set(reservationId, { reason: null, isSettled: true });
  }

  /** A failure is reported, and thrown. */
  async tell(reservationId: string, reason: CallEndReason): Promise<void> {
    const end: End = { reason, isSettled: false };
    // Whoever comes back to an account may still want to answer.
    if (reason !== 'identity_changed') this.#ends.set(reservationId, end);
    try {
      await this.endOnService(reservationId, reason);
    } catch (error) {
      captureError(error, { operation: 'selfhosted_call_end' });
      throw error;
    } finally {
      end.isSettled = true;
    }
  }

  /** For a call that still rings: what was told of its end has been lost. */
  tellAgain(reservationId: string): void {
    const reason = this.#ends.get(reservationId)?.reason;
    if (reason) this.tell(reservationId, reason).catch(() => {});
  }
}
