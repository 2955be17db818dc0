/*
 * Holds the state of one conversation in a store and decides when to read, send and poll.
 * `CommunityHistory` does the reading, `CommunityOutbox` the sending, and `CommunityFlights` runs
 * the tasks and reports their begin, failure and end. Public actions wait until nothing is under
 * way, check the state again and then go through `#perform`. When a flight ends, `#land` keeps the
 * list for later and sets the timer for the next poll. The first activation must go through
 * `#hydrate`, since nothing can be sent before the kept message has been read.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/messageRules';
import { createStore } from 'zustand/vanilla';
import { transportContentBytes } from '@/im/model/contentBudget';
import {
  type CommunityMessage,
  type CommunityMessagePayload,
  type CommunityMessagesState,
  EMPTY_COMMUNITY_MESSAGES,
} from '@/im/model/topics/communityMessages';
import type { CommunityPageMode } from '@/im/model/topics/communityPage';
import { classifyCommunityFailure } from '../groups/communityFailure';
import { type CommunityFlight, CommunityFlights, type FlightPurpose } from './CommunityFlights';
import { CommunityHistory } from './CommunityHistory';
import { CommunityOutbox } from './CommunityOutbox';
import type { CachedCommunityHistory } from './communityMessageHistory';
import type {
  CommunityConversation,
  CommunityMessagePorts,
  CommunityRemoval,
} from './communityMessagePorts';
import { refuseCommunityText } from './refuseCommunityText';

/** The messages of one conversation: reads and follows them, and sends one at a time. */
export class CommunityMessageController {
  readonly #store = createStore<CommunityMessagesState>(() => EMPTY_COMMUNITY_MESSAGES);
  readonly #history: CommunityHistory;
  readonly #outbox: CommunityOutbox;
  readonly #flights: CommunityFlights;
  #isActive = false;
  /**
   * Not reversible: after a revocation a new controller is needed.
   */
  #isRevoked = false;
  /** The user came back while something was under way. */
  #isResumeDue = false;
  #timer: ReturnType<typeof setTimeout> | undefined;
  /**
   * The latest mark asked for, which may still wait for its turn.
   */
  #seenSequence = '0';

  constructor(
    private readonly conversation: CommunityConversation,
    private readonly ports: CommunityMessagePorts,
    cached?: CachedCommunityHistory,
    private readonly parentGroupId?: string,
  ) {
    // Usable asks for more than admitted: the user must be looking as well. Publishing needs
    // admission alone, so a send that ends after the user left still updates the state.
    const isUsable = () => this.#isActive && this.#isAdmitted();
    const publish = (changes: Partial<CommunityMessagesState>) => this.#publish(changes);
    // `snapshot` is an arrow field, so it is set before this body runs and keeps its `this` when
    // handed over.
    const host = { conversation, ports, snapshot: this.snapshot, publish, isUsable };
    this.#history = new CommunityHistory(host, cached);
    this.#outbox = new CommunityOutbox(host);
    this.#flights = new CommunityFlights({
      isUsable,
      isAdmitted: () => this.#isAdmitted(),
      isSameUser: ports.isSameUser,
      // Polls show no sign of work; a send sets both flags, and other work sets `busy` alone.
      onBegin: (purpose) => publish({ busy: purpose !== 'poll', sending: purpose === 'send' }),
      onFailure: (error) => this.#fail(error),
      onEnd: () => this.#land(),
    });
    if (!cached) return;
    const { messages, capped, historical, hasEarlier } = cached.snapshot;
    // `hydrated` is left out on purpose: the list can be shown at once, but the kept message must
    // still be read before a send.
    this.#store.setState({ messages, capped, historical, hasEarlier, loaded: true });
  }

  readonly snapshot = (): CommunityMessagesState => this.#store.getState();

  readonly subscribe = (listener: () => void): (() => void) => this.#store.subscribe(listener);

  /** Whether the user is looking. */
  setActive(isActive: boolean): void {
    // Set before `#resume`, because the flights ask `isUsable`, which reads it.
    this.#isActive = isActive;
    clearTimeout(this.#timer);
    if (isActive) this.#resume();
    else this.#flights.abortReading();
  }

  /**
   * Once the user, or what they may see, has changed, nothing is shown any more. A message under way goes on:
   * the service refuses it if it must.
   */
  revokeStaleAccess(): void {
    if (this.ports.current()) return;
    this.#isActive = false;
    this.#isRevoked = true;
    clearTimeout(this.#timer);
    // For the same user a send may still end; for another user nothing may go on.
    if (this.ports.isSameUser()) this.#flights.abortReading();
    else this.#flights.abort();
    // Goes to the store directly, as `#publish` drops everything once `#isRevoked` is set.
    this.#store.setState({ ...EMPTY_COMMUNITY_MESSAGES, denied: true });
  }

  /** Shows the end of the history; the way back after a refusal, too. */
  async refresh(): Promise<void> {
    await this.#flights.idle();
    this.#history.expire();
    // Must come before the read, since `#perform` refuses to run while `denied` holds.
    this.#publish({ denied: false });
    if (this.snapshot().hydrated) await this.#read('latest', 'read');
    else await this.#hydrate();
  }

  /** Earlier messages join the list, or take its place. */
  async earlier(inPlace = false): Promise<void> {
    await this.#flights.idle();
    // Asked after the wait, as the flight that just ended may have reached the beginning of the
    // history.
    if (this.#history.canGoBack) await this.#read(inPlace ? 'window' : 'before', 'read');
  }

  /** Tells whether the message has arrived. Throws on a content that nobody could have written. */
  async send(payload: CommunityMessagePayload): Promise<boolean> {
    await this.#flights.idle();
    // The flight waited for may have left a message pending, so this can't be checked any earlier.
    if (!this.#canSend()) return false;
    const refusal = refuseCommunityText(this.conversation, this.parentGroupId, payload);
    if (refusal) {
      this.#publish({ error: refusal });
      return false;
    }
    // Called for its throw; the size isn't used. Outside `#perform` the error reaches the caller
    // instead of becoming a state message.
    transportContentBytes(payload.content);
    return this.#perform('send', (flight) => this.#sendNew(payload, flight));
  }

  /** The attachment is made ready, uploaded for one, as a part of the sending. */
  async prepareAttachment(
    prepare: (signal: AbortSignal) => Promise<CommunityMessagePayload>,
  ): Promise<boolean> {
    await this.#flights.idle();
    if (!this.#canSend()) return false;
    return this.#perform('send', async (flight) => {
      const payload = await prepare(flight.signal);
      // Preparing can take long. If the flight no longer counts by then, the payload is dropped
      // before it is reserved or sent.
      if (flight.counts()) await this.#sendNew(payload, flight);
    });
  }

  async retry(): Promise<boolean> {
    await this.#flights.idle();
    // Read after the wait: a page that just came in may have settled the message, and then there
    // is nothing to repeat.
    const { pending } = this.snapshot();
    if (!pending) return false;
    return this.#perform('send', async ({ signal }) => {
      this.#history.show(await this.#outbox.send(pending, signal));
    });
  }

  /** Gives up the message that waits. If it has arrived after all, the next page shows it. */
  async discard(): Promise<void> {
    await this.#flights.idle();
    await this.#perform('change', () => this.#outbox.discard());
  }

  async mutate(kind: CommunityRemoval, message: CommunityMessage): Promise<void> {
    await this.#flights.idle();
    await this.#perform('change', async ({ signal }) => {
      const { messageId } = message;
      await this.ports.mutate(kind, { ...this.conversation, messageId }, signal);
      const mark = kind === 'delete' ? { deleted: true } : { recalled: true };
      // Shown once the service has agreed, with the content emptied. A 'delete' sets `deleted`,
      // any other kind `recalled`.
      this.#history.show({ ...message, content: {}, ...mark });
    });
  }

  /** Of the marks that wait for their turn, only the latest goes out. */
  async markVisibleRead(sequence: string): Promise<void> {
    // Stored before the wait and read after it: if '5' and then '7' are asked for during one
    // flight, both calls wake up to '7'.
    this.#seenSequence = sequence;
    await this.#flights.idle();
    const readSequence = this.#seenSequence;
    // An older window doesn't show the end of the list, so seeing it marks nothing as read.
    if (!this.#history.isUnread(readSequence) || this.snapshot().historical) return;
    await this.#perform('poll', async ({ signal, counts }) => {
      await this.ports.read({ ...this.conversation, readSequence }, signal);
      if (counts()) this.#history.markRead(readSequence);
    });
  }

  #isAdmitted(): boolean {
    return !this.#isRevoked && this.ports.current();
  }

  #canSend(): boolean {
    // Before hydration `pending` may be null just because the record hasn't been read yet.
    const { pending, hydrated } = this.snapshot();
    return hydrated && pending === null;
  }

  #publish(changes: Partial<CommunityMessagesState>): void {
    if (!this.#isAdmitted()) return;
    const state = this.snapshot();
    const names = Object.keys(changes) as (keyof CommunityMessagesState)[];
    // Compares by identity, so a new array with equal messages still counts as a change. One
    // difference is enough to write them all.
    if (names.some((name) => changes[name] !== state[name])) this.#store.setState(changes);
  }

  async #perform(
    purpose: FlightPurpose,
    task: (flight: CommunityFlight) => Promise<void>,
  ): Promise<boolean> {
    return !this.snapshot().denied && this.#flights.perform(purpose, task);
  }

  #land(): void {
    this.#publish({ busy: false, sending: false });
    const { loaded, hydrated, error } = this.snapshot();
    // A list that is incomplete, ended in an error or belongs to lost rights is not put by.
    if (this.#isAdmitted() && loaded && hydrated && !error) this.#history.remember();
    if (this.#isResumeDue) this.#resume();
    else this.#schedule();
  }

  #resume(): void {
    // While something is under way, the return is only noted; `#land` comes back here when it
    // ends.
    this.#isResumeDue = this.#flights.isBusy;
    if (this.#isResumeDue) return;
    if (!this.snapshot().hydrated) void this.#hydrate();
    else if (this.#history.isFresh) this.#schedule();
    else void this.#read(this.#history.nextMode, 'poll');
  }

  #schedule(): void {
    // Keeps a single timer, however often this is called between two polls.
    clearTimeout(this.#timer);
    const { hydrated, denied } = this.snapshot();
    if (!this.#isActive || !hydrated || denied) return;
    // The mode is chosen when the timer fires, as the list may have changed since it was set.
    const poll = () => void this.#read(this.#history.nextMode, 'poll');
    this.#timer = setTimeout(poll, this.#history.delay());
  }

  /** Finds out at once what the history holds, and which message was left over. */
  #hydrate(): Promise<boolean> {
    return this.#perform('read', async (flight) => {
      const history = this.#history;
      // The page may be refused while the record loads; the kept message must not appear in a chat
      // that is shut.
      const isWanted = () => flight.counts() && !this.snapshot().denied;
      const loading = this.ports.load().then((pending) => {
        if (isWanted()) this.#publish({ pending, hydrated: true });
      });
      // A fresh cached list needs no page; `undefined` then counts as a page that succeeded.
      const reading = history.isFresh ? undefined : history.fetch(history.nextMode, flight);
      // Waits for both outcomes, so a page that fails doesn't hide the kept message, nor the other
      // way round.
      const [load, page] = await Promise.allSettled([loading, reading]);
      if (!isWanted()) return;
      // Reported without a throw, so that the outbox is still settled with the messages at hand.
      if (page.status === 'rejected') this.#fail(page.reason);
      if (load.status === 'rejected') throw load.reason;
      await this.#outbox.settle(this.snapshot().messages);
    });
  }

  #read(mode: CommunityPageMode, purpose: FlightPurpose): Promise<boolean> {
    return this.#perform(purpose, async (flight) => {
      const page = await this.#history.fetch(mode, flight);
      if (page) await this.#outbox.settle(page.messages);
    });
  }

  async #sendNew(payload: CommunityMessagePayload, flight: CommunityFlight): Promise<void> {
    const sent = await this.#outbox.sendNew(payload, flight.signal);
    const { historical, capped } = this.snapshot();
    // Among older messages it would stand before those that the list leaves out.
    if (sent && (historical || capped)) await this.#history.fetch('latest', flight);
    else if (sent) this.#history.show(sent);
  }

  #fail(error: unknown): void {
    const kind = classifyCommunityFailure(error);
    // The text itself is at fault here, not the service: it isn't reported and doesn't count as a
    // failure of the history.
    if (kind === 'englishRequired') {
      this.#publish({ error: 'social.messageEnglishRequired' });
      return;
    }
    this.#history.noteFailure();
    this.ports.report(error);
    const isLimited = kind === 'rateLimited';
    this.#publish({ error: `community.messages.${isLimited ? 'rateLimited' : 'requestFailed'}` });
  }
}
