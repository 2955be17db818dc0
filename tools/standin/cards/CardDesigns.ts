/*
 * Takes the designs submitted for card orders and carries them to confirmation. A design without a
 * background is confirmed at once and put on the order; one with a background waits in the reviews
 * until it is decided or cancelled. A confirmed design therefore lives on the order, and an
 * unconfirmed one in the map. The daily limits are kept as the day of the last use, so they lift
 * by themselves when the business day changes.
 */
import { createHash } from 'node:crypto';
import type { Conditions } from '../conditions';
import { DAY, startOfBusinessDay, toTicketTime } from '../ticket/ticketTime';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';
import type { CardOrder } from './CardOrders';
import type { CardDesign, Pictures } from './cardDesign';
import { cardRefusal } from './cardRefusal';

type Review = Omit<CardDesign, 'confirmedAt'> & {
  revision: string;
  status: 'pending' | 'cancelled' | 'rejected';
  submittedAt: number;
};

/** What holders want their cards to look like; a background is looked at before it is taken. */
export class CardDesigns {
  /**
   * The maps are keyed by the order object and not by its number, so callers must pass the very
   * object that the list of orders holds.
   */
  private readonly reviews = new Map<CardOrder, Review>();
  private readonly cancelledOn = new Map<CardOrder, number>();
  private readonly resubmittedOn = new Map<CardOrder, number>();

  constructor(private readonly conditions: Conditions) {}

  /**
   * Its two counts are also the rule itself: submit and cancel ask here whether one is left. With
   * a cancellation noted for today the count is 0; a note from an earlier day no longer matches
   * and it is 1 again.
   */
  describe(order: CardOrder) {
    const review = this.reviews.get(order);
    const today = startOfBusinessDay(this.conditions.now());
    return {
      eligibleForCustomDesign: this.conditions.cards.customDesign,
      status: order.design ? 'confirmed' : (review?.status ?? 'draft'),
      ...(review && {
        revision: review.revision,
        cardFinish: review.cardFinish,
        nickname: review.nickname,
        hasBackground: review.pictures.background !== undefined,
        hasSignature: review.pictures.signature !== undefined,
        submittedAt: toTicketTime(review.submittedAt),
      }),
      cancellationsRemaining: this.cancelledOn.get(order) === today ? 0 : 1,
      resubmissionsRemaining: this.resubmittedOn.get(order) === today ? 0 : 1,
      limitsResetAt: toTicketTime(today + DAY),
    };
  }

  submit(order: CardOrder, body: Record<string, string | undefined>): void {
    const held = this.reviews.get(order);
    if (order.status !== 'reserved' || order.design) throw cardRefusal('UCARD_DESIGN_LOCKED');
    if (held?.status === 'pending') throw cardRefusal('UCARD_DESIGN_REVIEW_PENDING');
    // After a cancelled or rejected review the holder must name the revision last seen. Without a
    // held review the expected revision is not looked at.
    if (held && held.revision !== body.expectedRevision) {
      throw cardRefusal('UCARD_DESIGN_REVIEW_CHANGED');
    }
    const { cardFinish = 'obsidian', nickname = '', backgroundBase64, signatureBase64 } = body;
    // Finish and signature stay open to holders without this right; a nickname or a background
    // needs it.
    if (!this.conditions.cards.customDesign && (nickname || backgroundBase64)) {
      throw cardRefusal('UCARD_DESIGN_MINER_REQUIRED');
    }
    const now = this.conditions.now();
    // Just a new attempt after a cancellation counts against the day; one after a rejection does
    // not.
    if (held?.status === 'cancelled') {
      if (!this.describe(order).resubmissionsRemaining) {
        throw cardRefusal('UCARD_DESIGN_RESUBMIT_LIMIT');
      }
      this.resubmittedOn.set(order, startOfBusinessDay(now));
    }
    const pictures: Pictures = {
      ...(backgroundBase64 && { background: Buffer.from(backgroundBase64, 'base64') }),
      ...(signatureBase64 && { signature: Buffer.from(signatureBase64, 'base64') }),
    };
    const design = { cardFinish, nickname, pictures };
    // There is no background to look at, so the design takes effect now, and a cancelled or
    // rejected review that it replaces must go.
    if (!backgroundBase64) {
      this.reviews.delete(order);
      order.design = { ...design, confirmedAt: now };
      return;
    }
    // Mixing in the time gives a later submission for the same order another revision, by which a
    // stale cancel or submit is noticed.
    const revision = createHash('sha256')
      .update(`${order.number} ${now}`)
      .digest('hex')
      .slice(0, 16);
    this.reviews.set(order, { ...design, revision, status: 'pending', submittedAt: now });
  }

  cancel(order: CardOrder, revision: string | undefined): void {
    const review = this.reviews.get(order);
    // No review, one already decided and one submitted anew all get the same refusal.
    if (review?.status !== 'pending' || review.revision !== revision) {
      throw cardRefusal('UCARD_DESIGN_REVIEW_CHANGED');
    }
    if (!this.describe(order).cancellationsRemaining)
      throw cardRefusal('UCARD_DESIGN_CANCEL_LIMIT');
    this.cancelledOn.set(order, startOfBusinessDay(this.conditions.now()));
    // The review stays in the map: its revision is still asked for by submit, and its pictures can
    // still be fetched.
    review.status = 'cancelled';
  }

  /** As if somebody had looked at every design that waits. */
  decide(verdict: string): void {
    // Confirmed reviews are deleted during the loop, which a Map allows for the current entry. Any
    // verdict other than 'reject' confirms.
    for (const [order, review] of this.reviews) {
      if (review.status !== 'pending') continue;
      if (verdict === 'reject') {
        review.status = 'rejected';
        continue;
      }
      const { cardFinish, nickname, pictures } = review;
      order.design = { cardFinish, nickname, pictures, confirmedAt: this.conditions.now() };
      this.reviews.delete(order);
    }
  }

  /** Of the review that is named, or else of the confirmed design. */
  picture(order: CardOrder, kind: string, revision: string | null): Buffer {
    const review = this.reviews.get(order);
    const asked = review?.revision === revision ? review : null;
    // Without a revision the confirmed design is meant; with one, the held review and no other. A
    // kind other than 'signature' counts as the background.
    const design = revision === null ? order.design : asked;
    const picture = design?.pictures[kind === 'signature' ? 'signature' : 'background'];
    if (!picture) throw new ApiRefusal(404, ApiCode.missing, 'No such picture');
    return picture;
  }
}
