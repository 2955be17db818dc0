import { isOneOf } from '@/im/model/fieldChecks';
import type { MessageKey } from '@/ui/i18n/messageKeys';

const STATES = ['active', 'archived', 'deleting', 'closed', 'purged'] as const;

/** How a channel stands. A state that this app doesn't know reads as closed: nobody writes there either. */
export function channelStateKey(status: string): MessageKey {
  return `imChannelGovernance.state.${isOneOf(status, STATES) ? status : 'closed'}`;
}
