/*
 * Turns the state of the activation gate into message keys, leaving translation and time
 * formatting to the caller. Each kind of gate has its own message, and values carries what that
 * message has to fill in.
 */
import type { NativeImActivationGate } from '@/im/session/activation';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { MessageValues } from '@/ui/i18n/t';

interface GateDescription {
  readonly titleKey: MessageKey;
  readonly messageKey: MessageKey;
  readonly values?: MessageValues;
  readonly actionKey: MessageKey;
}

/** What a page says to a user who has yet to activate messaging; `formatTime` writes a time as people read it. */
export function describeActivationGate(
  gate: NativeImActivationGate,
  formatTime: (time: string) => string,
): GateDescription {
  // Shared by every kind except 'bypass', which has a title of its own.
  const titleKey = 'social.activationUpgradeTitle';
  // There is no default: under strict null checks, a new kind of gate fails to compile until it is
  // described here.
  switch (gate.kind) {
    case 'unavailable':
      return { titleKey, messageKey: 'social.activationUnavailable', actionKey: 'social.retry' };
    // Without an end time a dash fills the deadline, and formatTime isn't called.
    case 'bypass':
      return {
        titleKey: 'social.activationLimitedTitle',
        messageKey: 'social.activationLimitedDescription',
        values: { deadline: gate.endsAt ? formatTime(gate.endsAt) : '—' },
        actionKey: 'social.activationActivateAction',
      };
    case 'eligible':
      return {
        titleKey,
        messageKey: 'social.activationEligible',
        actionKey: 'social.activationActivateAction',
      };
    case 'progress':
      return {
        titleKey,
        messageKey: 'social.activationUpgradeDescription',
        values: { threshold: gate.thresholdUsd },
        actionKey: 'social.activationUpgradeCheck',
      };
  }
}
