import { randomUUID } from 'node:crypto';
import type { Conditions } from '../conditions';
import { isRecord, type Service, type StandinReply } from '../http';

export type Ring = 'external' | 'internal';

/** What a push and the message list tell of an update. */
export type UpdateNotice = {
  type: 'zant.ota.update';
  messageCode: string;
  updateId: string;
  runtimeVersion: string;
  audience: Ring;
  publishedAt: string;
};

/** Published over-the-air updates, the newest of each ring. */
export class OtaUpdates {
  readonly notices: UpdateNotice[] = [];
  private readonly newest = new Map<Ring, UpdateNotice | 'rollback'>();

  constructor(private readonly conditions: Conditions) {}

  publish(audience: Ring, runtimeVersion = '2.6.0'): UpdateNotice {
    const notice: UpdateNotice = {
      type: 'zant.ota.update',
      messageCode: `ota-${this.notices.length + 1}`,
      updateId: randomUUID(),
      runtimeVersion,
      audience,
      publishedAt: new Date(this.conditions.now()).toISOString(),
    };
    this.notices.push(notice);
    this.newest.set(audience, notice);
    return notice;
  }

  /** Phones go back to the update that came with their package. */
  rollBack(audience: Ring): void {
    this.newest.set(audience, 'rollback');
  }

  /** For the browser, which asks in the place of the phone's own update service. */
  readonly serve: Service = async ({ path, query }) => {
    if (path === '/updates/bundle') return { status: 200, body: 'new code' };
    if (path !== '/updates/newest') return null;
    const ring = query.get('zant-ota-ring') === 'internal' ? 'internal' : 'external';
    const newest = this.newest.get(ring);
    const running = query.get('running');
    if (newest === 'rollback') {
      const isPublished = this.notices.some(({ updateId }) => updateId === running);
      return { status: 200, body: isPublished ? 'rollback' : null };
    }
    const isNew = newest?.runtimeVersion === query.get('runtimeVersion');
    if (!newest || !isNew || newest.updateId === running) return { status: 200, body: null };
    return { status: 200, body: { id: newest.updateId, createdAt: newest.publishedAt } };
  };

  /** Publishes or takes back an update for whoever drives the stand-in from outside. */
  control(order: unknown): StandinReply {
    const { ring, rollBack } = isRecord(order) ? order : {};
    if (ring !== 'external' && ring !== 'internal') return { status: 400, body: 'No such ring' };
    if (rollBack !== true) return { status: 200, body: this.publish(ring) };
    this.rollBack(ring);
    return { status: 204 };
  }
}
