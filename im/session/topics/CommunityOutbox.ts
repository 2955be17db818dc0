import type {
  CommunityMessage,
  CommunityMessagePayload,
  CommunityMessagesState,
  CommunityPendingMessage,
} from '@/im/model/topics/communityMessages';
import { classifyCommunityFailure } from '../groups/communityFailure';
import type { CommunityConversation, CommunityMessagePorts } from './communityMessagePorts';

interface OutboxHost {
  readonly conversation: CommunityConversation;
  readonly ports: Pick<
    CommunityMessagePorts,
    'isSameUser' | 'load' | 'reserve' | 'send' | 'clear' | 'discard'
  >;
  readonly snapshot: () => CommunityMessagesState;
  readonly publish: (changes: Partial<CommunityMessagesState>) => void;
  /** Whether the user is looking. */
  readonly isUsable: () => boolean;
}

/** The one message under way: kept on the phone from before it goes out until it has surely arrived. */
export class CommunityOutbox {
  constructor(private readonly host: OutboxHost) {}

  /** Gives the message as the service has it; undefined when another user has come in between. */
  async sendNew(
    payload: CommunityMessagePayload,
    signal: AbortSignal,
  ): Promise<CommunityMessage | undefined> {
    const { ports, publish } = this.host;
    const id = crypto.randomUUID();
    let message: CommunityPendingMessage;
    try {
      message = await ports.reserve({ id, payload });
    } catch (error) {
      // Another one may be kept already, by a screen that the user has left.
      publish({ pending: await ports.load() });
      throw error;
    }
    if (signal.aborted || !ports.isSameUser()) return undefined;
    publish({ pending: message, rejected: null });
    return this.send(message, signal, message.id === id);
  }

  /** Under the same id each time, by which the service knows a repeat. */
  async send(
    message: CommunityPendingMessage,
    signal: AbortSignal,
    isFirstTry = false,
  ): Promise<CommunityMessage> {
    const { conversation, ports, publish, isUsable } = this.host;
    const { id, payload } = message;
    const { objectName, content } = payload;
    let sent: CommunityMessage;
    try {
      sent = await ports.send(
        { ...conversation, objectName, content, clientMessageId: id },
        signal,
      );
    } catch (error) {
      // Whoever has left finds the message where they wrote it.
      if (isUsable() && isRefusedForGood(error, isFirstTry)) {
        await ports.clear(id);
        publish({ pending: null, rejected: message });
      }
      throw error;
    }
    await ports.clear(id);
    publish({ pending: null, error: null });
    return sent;
  }

  /** A message whose answer was lost has arrived when the history holds it. */
  async settle(history: readonly CommunityMessage[]): Promise<void> {
    const { ports, snapshot, publish } = this.host;
    const id = snapshot().pending?.id;
    if (!id || !history.some(({ clientMessageId }) => clientMessageId === id)) return;
    await ports.clear(id);
    if (snapshot().pending?.id === id) publish({ pending: null });
  }

  async discard(): Promise<void> {
    await this.host.ports.discard();
    this.host.publish({ pending: null, error: null });
  }
}

/** An earlier try of the same message may have arrived, so a repeat that is refused says little. */
function isRefusedForGood(error: unknown, isFirstTry: boolean): boolean {
  const kind = classifyCommunityFailure(error);
  return kind === 'englishRequired' || (kind === 'invalidInput' && isFirstTry);
}
