import { captureError } from '@/api/log/captureError';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import type { ImTransportConversation } from '@/im/model/transportMessage';
import { RealtimeSession } from './realtimeSession';
import { connectionUnavailableError } from './runtimeErrors';

interface ConversationFlight {
  readonly connectionRevision: number;
  readonly request: Promise<readonly ImTransportConversation[]>;
}

let current: ImEngineOwner | null = null;

/** The user for whom the engine works, with all that ends when another one takes over. */
export class ImEngineOwner {
  readonly session = new RealtimeSession();
  connecting: Promise<void> | null = null;
  conversationFlight: ConversationFlight | null = null;
  /** Counts the recalls, deletions and clears: a page that was being read meanwhile may be wrong. */
  historyRevision = 0;
  /** Counts the messages that went into the archive one by one. */
  messageRevision = 0;
  private readonly requests = new AbortController();
  private hasReportedMessage = false;

  constructor(
    readonly userId: string,
    /** Whose history it is, in the archive. */
    readonly historyOwner: string,
  ) {}

  /** Ends the requests made for this owner. */
  get signal(): AbortSignal {
    return this.requests.signal;
  }

  isCurrent(): boolean {
    return this === current;
  }

  requireCurrent(): void {
    if (!this.isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
  }

  end(): void {
    this.requests.abort();
    this.session.disconnect();
  }

  /** A hostile client may send thousands of messages that are refused: the first one tells enough. */
  reportRefusedMessage(error: unknown): void {
    if (this.hasReportedMessage) return;
    this.hasReportedMessage = true;
    captureError(error, { operation: 'im_transport_message_rejected' });
  }
}

export function currentImOwner(): ImEngineOwner | null {
  return current;
}

/** For the engine only, which also clears what belonged to the last owner. */
export function setCurrentImOwner(owner: ImEngineOwner | null): void {
  current = owner;
}

/** The owner, if it is this user; whoever it is when none is named. */
export function requireImOwner(userId?: string): ImEngineOwner {
  if (!current || (userId && userId !== current.userId)) throw connectionUnavailableError();
  return current;
}

/** Keeps the history of accounts, devices, users and environments apart. */
export function historyOwnerOf(userId: string): string {
  const { accountId, deviceId } = getWalletCoreSessionScope();
  return JSON.stringify([accountId, deviceId, userId, getAppApiBaseUrl()]);
}
