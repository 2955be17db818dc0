import { rateNetwork } from './networkQuality';

const pair = (currentRoundTripTime: number, state = 'succeeded') => ({
  type: 'candidate-pair',
  state,
  currentRoundTripTime,
});
const loss = (fractionLost: number) => ({ type: 'remote-inbound-rtp', fractionLost });

test.each([
  ['nothing known', [pair(0.1, 'waiting'), loss(0.1)], 'unknown'],
  ['a quick way', [pair(0.3)], 'excellent'],
  ['a slow way', [pair(0.5), loss(0.05)], 'good'],
  ['a very slow way', [pair(1.6)], 'poor'],
  ['the last way counts', [pair(1.6), pair(0.1)], 'excellent'],
  ['a quick way with losses', [pair(0.2), loss(0.12)], 'poor'],
])('%s', (_case, statistics, quality) => {
  expect(rateNetwork(statistics)).toBe(quality);
});
