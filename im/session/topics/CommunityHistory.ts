import '@/ui/i18n/messages/communityChat';
import {
  type CommunityMessage,
  type CommunityMessagesState,
  compareSequence,
  EMPTY_COMMUNITY_MESSAGES,
  mergeCommunityMessages,
} from '@/im/model/topics/communityMessages';
import {
  applyCommunityPage,
  type CommunityMessagesPage,
  type CommunityPageMode,
  communityPageCursor,
  FIRST_COMMUNITY_POSITION,
} from '@/im/model/topics/communityPage';
import { isTransportHistoryCursorRejected } from '@/im/requests/transportRequests';
import { clock } from '@/platform/clock/clock';
import type { CommunityFlight } from './CommunityFlights';
import type { CachedCommunityHistory } from './communityMessageHistory';
import type { CommunityConversation, CommunityMessagePorts } from './communityMessagePorts';
import { communityPollDelay } from './communityPollDelay';
import { isReadingRefused } from './isReadingRefused';

interface HistoryHost {
  readonly conversation: CommunityConversation;
  readonly ports: Pick<CommunityMessagePorts, 'history' | 'remember'>;
  readonly snapshot: () => CommunityMessagesState;
  readonly publish: (changes: Partial<CommunityMessagesState>) => void;
}

const PAGE_SIZE = 30;

/** What is listed of a conversation, where that stands in its history, and when to look again. */
export class CommunityHistory {
  #position = FIRST_COMMUNITY_POSITION;
  #lastSyncedAt = 0;
  #freshUntil = 0;
  #idlePolls = 0;
  #failures = 0;

  constructor(
    private readonly host: HistoryHost,
    cached?: CachedCommunityHistory,
  ) {
    if (!cached) return;
    const { messages, capped, historical, hasEarlier, lastSyncedAt, ...position } = cached.snapshot;
    this.#position = position;
    this.#lastSyncedAt = lastSyncedAt;
    this.#freshUntil = cached.freshUntil;
  }

  /** What was read on an earlier visit will do for now. */
  get isFresh(): boolean {
    return this.#freshUntil > clock.now();
  }

  get canGoBack(): boolean {
    return this.#position.beforeCursor !== undefined;
  }

  /** What is new since the last look, or the end of the history when nothing was read yet. */
  get nextMode(): CommunityPageMode {
    return this.#position.afterCursor ? 'after' : 'latest';
  }

  expire(): void {
    this.#freshUntil = 0;
  }

  noteFailure(): void {
    this.#failures += 1;
  }

  /** Until the next look, in milliseconds. */
  delay(): number {
    const delay = communityPollDelay(this.#failures, this.#idlePolls);
    return Math.max(delay, this.#freshUntil - clock.now());
  }

  isUnread(sequence: string): boolean {
    return compareSequence(sequence, this.#position.readSequence) > 0;
  }

  markRead(readSequence: string): void {
    this.#position = { ...this.#position, readSequence };
  }

  /** Nothing when the page comes too late, or is kept from the user. */
  async fetch(
    mode: CommunityPageMode,
    { signal, counts }: CommunityFlight,
  ): Promise<CommunityMessagesPage | undefined> {
    const { conversation, ports, snapshot, publish } = this.host;
    const cursor = communityPageCursor(mode, this.#position);
    let page: CommunityMessagesPage;
    try {
      page = await ports.history({ ...conversation, limit: PAGE_SIZE, ...cursor }, signal);
    } catch (error) {
      // The service has forgotten the place: the list begins anew at its end.
      if (isTransportHistoryCursorRejected(error)) {
        this.#position = { ...this.#position, afterCursor: undefined };
      }
      if (!counts() || !isReadingRefused(error)) throw error;
      this.#deny();
      return undefined;
    }
    if (!counts()) return undefined;
    this.#lastSyncedAt = clock.now();
    this.#freshUntil = 0;
    const result = applyCommunityPage(mode, snapshot(), this.#position, page);
    this.#position = result.position;
    if (!result.isRefused) {
      const hasNews = page.messages.length > 0 || (mode === 'after' && page.hasMore);
      this.#idlePolls = hasNews ? 0 : this.#idlePolls + 1;
      this.#failures = 0;
    }
    publish(result.changes);
    return page;
  }

  /** One message takes its place in the list, if there is room. */
  show(message: CommunityMessage): void {
    const { snapshot, publish } = this.host;
    const { clearSequence } = this.#position;
    const messages = mergeCommunityMessages(snapshot().messages, [message], clearSequence);
    publish(messages ? { messages, error: null } : { capped: true, error: null });
  }

  /** Keeps the list for the next visit. */
  remember(): void {
    const { messages, capped, historical, hasEarlier } = this.host.snapshot();
    const list = { messages, capped, historical, hasEarlier };
    this.host.ports.remember({ ...list, ...this.#position, lastSyncedAt: this.#lastSyncedAt });
  }

  #deny(): void {
    const { snapshot, publish, ports } = this.host;
    const { clearSequence, readSequence } = this.#position;
    this.#position = { clearSequence, readSequence };
    publish({
      ...EMPTY_COMMUNITY_MESSAGES,
      busy: snapshot().busy,
      denied: true,
      error: 'community.messages.unavailable',
    });
    ports.remember(null);
  }
}
