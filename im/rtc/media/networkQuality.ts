import type { RtcStatistic } from '@/platform/rtc/types';
import type { RtcNetworkQuality } from './mediaSession';

const POOR_LOSS = 0.1;

export function rateNetwork(statistics: readonly RtcStatistic[]): RtcNetworkQuality {
  let quality: RtcNetworkQuality = 'unknown';
  for (const { type, state, currentRoundTripTime } of statistics) {
    const isPair = type === 'candidate-pair' && state === 'succeeded';
    if (isPair && Number.isFinite(currentRoundTripTime)) {
      quality = rateRoundTrip(Number(currentRoundTripTime));
    }
  }
  const isLossy = statistics.some(
    ({ type, fractionLost }) => type === 'remote-inbound-rtp' && Number(fractionLost) > POOR_LOSS,
  );
  return isLossy ? 'poor' : quality;
}

function rateRoundTrip(seconds: number): RtcNetworkQuality {
  if (seconds > 1.5) return 'poor';
  return seconds > 0.3 ? 'good' : 'excellent';
}
