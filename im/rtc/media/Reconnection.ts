import { captureError } from '@/api/log/captureError';
import { RestartableTimer } from '@/im/transport/RestartableTimer';
import type { SessionScope } from './SessionScope';

const MAX_ATTEMPTS = 3;
const STEP_MS = 1000;

interface Owner {
  /** Lets go of the lost connection and of all its media. */
  drop(): void;
  /** False when it was stopped meanwhile. */
  reconnect(): Promise<boolean>;
  isConnected(): boolean;
  onState(state: 'connected' | 'reconnecting' | 'ended'): void;
}

/** Brings a lost connection back, three times in a row at most. Reports come last: they may end all this. */
export class Reconnection {
  isRunning = false;
  private attempts = 0;
  private readonly timer = new RestartableTimer();

  constructor(
    private readonly scope: SessionScope,
    private readonly owner: Owner,
  ) {}

  start(): void {
    const { scope, owner } = this;
    if (scope.isClosed || !scope.recoveryAllowed || this.isRunning) return;
    owner.drop();
    if (scope.isClosed) return;
    this.attempts += 1;
    if (!scope.isOwned || !scope.target || this.attempts > MAX_ATTEMPTS) {
      scope.recoveryAllowed = false;
      owner.onState('ended');
      return;
    }
    this.isRunning = true;
    this.timer.start(STEP_MS * this.attempts, () => void this.attempt());
    owner.onState('reconnecting');
  }

  stop(): void {
    this.timer.stop();
  }

  private async attempt(): Promise<void> {
    const { scope, owner } = this;
    let isBack = false;
    try {
      isBack = await owner.reconnect();
    } catch (error) {
      if (scope.isOwned && scope.recoveryAllowed) {
        captureError(error, { operation: 'mediasoup_reconnect', attempt: this.attempts });
      }
    }
    this.isRunning = false;
    if (isBack && owner.isConnected()) {
      this.attempts = 0;
      owner.onState('connected');
    } else {
      this.start();
    }
  }
}
