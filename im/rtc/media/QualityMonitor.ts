/*
 * Rates the connection every three seconds and hands the rating to the subscribers. The interval
 * reads statistics from the send transport, or from the receive one where nothing is sent, and a
 * failed reading is reported while the interval runs on.
 */
import { captureError } from '@/api/log/captureError';
import type { MediaTransports } from './MediaTransports';
import type { RtcNetworkQuality } from './mediaSession';
import { rateNetwork } from './networkQuality';

const PERIOD_MS = 3000;

export class QualityMonitor {
  private readonly listeners = new Set<(quality: RtcNetworkQuality) => void>();
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly transports: MediaTransports) {}

  subscribe(listener: (quality: RtcNetworkQuality) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  start(): void {
    clearInterval(this.timer);
    this.timer = setInterval(() => {
      this.sample().catch((error) => captureError(error, { operation: 'mediasoup_quality' }));
    }, PERIOD_MS);
  }

  stop(): void {
    clearInterval(this.timer);
    // Subscriptions end here too, so a later start needs new ones.
    this.listeners.clear();
  }

  private async sample(): Promise<void> {
    const { transports } = this;
    const transport = transports.send ?? transports.recv;
    if (!transport) return;
    const quality = rateNetwork(await transport.readStatistics());
    // The reading takes time; if that transport has been replaced or closed meanwhile, its rating
    // would describe a connection no longer in use.
    if (transport !== transports.send && transport !== transports.recv) return;
    for (const listener of [...this.listeners]) listener(quality);
  }
}
