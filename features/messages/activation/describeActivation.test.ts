/*
 * Checks the dialog's description for the steps and states that change its texts. The describeStep
 * helper runs raw statuses through the real parser, and its formatter only puts "~" before a time,
 * which shows whether a value went through it.
 */
import { parseNativeImActivation } from '@/im/session/activation';
import type { NativeImActivationView } from '@/im/session/activation/activationFlow';
import { describeActivation } from './describeActivation';

/**
 * The amounts fit together: 25 needed less 3.5 held leaves 21.5.
 */
const short = {
  evaluationState: 'ready',
  thresholdUsd: '25',
  remainingUsd: '21.5',
  ethereum: { nativeSymbol: 'ETH', totalUsd: '3.5' },
};

function describeStep(
  step: NativeImActivationView['step'],
  status: Record<string, unknown> | null = short,
  needsWallet = false,
) {
  // A null status skips the parser and stands for a service that gave no answer.
  const view = { step, status: status && parseNativeImActivation(status), uid: '' };
  return describeActivation({ view, needsWallet, isVerifyingWallet: false }, (time) => `~${time}`);
}

test('who holds too little reads what they hold and what is missing', () => {
  expect(describeStep('insufficient')).toMatchObject({
    description: { values: { threshold: '25' } },
    holdings: [{ chain: 'ETH', amount: '3.5 USDT' }],
    problem: { values: { remaining: '21.5' } },
    actionLabel: 'social.retry',
  });
});

// The first row takes its threshold of 25 from the status; the second has no status and falls back
// to 10.
test.each([
  ['a wallet that has yet to be proved', describeStep('intro', short, true), 'verify', '25'],
  ['a service that tells nothing', describeStep('intro', null), 'begin', '10'],
])('%s', (_name, { action, description }, expected, threshold) => {
  expect([action, description.values]).toEqual([expected, { threshold }]);
});

// A missing end gives the bare dash without "~", so it never reaches the formatter.
test.each([
  ['2026-12-24T00:00:00Z', '~2026-12-24T00:00:00Z'],
  [undefined, '—'],
])('while anybody may come in, no wallet is asked for; until %s', (endsAt, deadline) => {
  const status = { ...short, bypass: { active: true, endsAt } };
  // The wallet is still unproved here, yet the action is 'begin' because the bypass lifts that
  // demand.
  expect(describeStep('intro', status, true)).toMatchObject({
    badge: 'social.activationLimitedBadge',
    description: { values: { deadline } },
    action: 'begin',
    actionLabel: 'social.activationActivateAction',
  });
});
