import type { ImEngineOwner } from './engineOwner';

/** One look at the history. A recall, a deletion or a clear ends it, and its caller starts again. */
export class HistoryRead {
  private readonly revision: number;

  constructor(
    private readonly owner: ImEngineOwner,
    private readonly isWanted = () => true,
  ) {
    this.revision = owner.historyRevision;
  }

  readonly isCurrent = (): boolean =>
    this.owner.isCurrent() && this.owner.historyRevision === this.revision && this.isWanted();

  requireCurrent(): void {
    this.owner.requireCurrent();
    if (!this.isCurrent()) throw new Error('IM_HISTORY_CHANGED');
  }
}
