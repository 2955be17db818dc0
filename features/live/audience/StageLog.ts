import { clock } from '@/platform/clock/clock';
import { logNativeLiveDebug } from '../media/liveDebugLog';

/** Notes in the developers' log how far an attempt has come, and how long each step took. */
export class StageLog {
  stage = 'none';
  private readonly startedAt = clock.now();

  constructor(
    private readonly attempt: number,
    private readonly roomId: string,
  ) {
    this.add('audience.attempt-start');
  }

  add(event: string, details: Parameters<typeof logNativeLiveDebug>[1] = {}): void {
    const { attempt, roomId } = this;
    const elapsedMs = clock.now() - this.startedAt;
    logNativeLiveDebug(event, { attempt, roomId, elapsedMs, ...details });
  }

  async run<Result>(stage: string, work: () => Promise<Result>): Promise<Result> {
    this.stage = stage;
    this.add(`audience.${stage}.start`);
    const result = await work();
    this.add(`audience.${stage}.success`);
    return result;
  }
}
