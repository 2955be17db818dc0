/*
 * Loads the card of one person and the people who could receive it, then sends the card to whoever
 * is chosen. A load reads the card, the blocked users, the chat partners and the first page of
 * followed people, in that order, and loadMore adds further pages. Loading and sending both wait
 * for the service, so each first takes a check from #watch that turns false once the user leaves
 * or another load begins. Results that arrive after that are dropped.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { type ContactCard, contactCardFromProfile } from '@/im/model/cards/contactCard';
import { type NativeImProfile, parseNativeImProfile } from '@/im/requests/nativeImProfile';
import { listImPrivateBlocks } from '@/im/requests/privateBlocks';
import { listImSocialFollowingPage } from '@/im/requests/relationships';
import { resolveImQrUser } from '@/im/requests/resolveImQrUser';
import { loadNativeImProfiles } from '@/im/session/caches/profiles';
import { nativeImResourceScope } from '@/im/session/caches/resourceCache';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImState } from '@/im/session/nativeImState';
import { t } from '@/ui/i18n/t';

interface ContactRecommendationState {
  /** Of whoever is recommended. */
  readonly card: ContactCard | undefined;
  /** Who could get it, by user id: first those with whom the user chats, then those whom they follow. */
  readonly candidates: ReadonlyMap<string, NativeImProfile>;
  readonly loading: boolean;
  /** The user follows more people than have been read. */
  readonly hasMore: boolean;
  /** The card is being sent. */
  readonly busy: boolean;
  readonly error: string | null;
}

interface ContactRecommendationPorts {
  /** Whom to recommend: by messaging id, or else by public id. */
  readonly userId: string | undefined;
  readonly uid: string | undefined;
  readonly readState: () => NativeImState;
  readonly isCurrent: () => boolean;
}

/**
 * Used both for a page of followed people and for the number of profiles asked for at once.
 */
const PAGE_SIZE = 50;

/** Sends somebody's contact card to one of the people whom the user knows. */
export class ContactRecommendation extends StateHolder<ContactRecommendationState> {
  readonly #ports: ContactRecommendationPorts;
  /** Raised by each load, and when the user leaves: what ran before shows nothing any more. */
  #visits = 0;
  /**
   * How many followed people the service has handed over, including those who were not offered.
   */
  #offset = 0;
  #blocked: ReadonlySet<string> = new Set();
  /**
   * Kept beside the state because it outlasts a visit: load resets the state, but a card may still
   * be on its way.
   */
  #isSending = false;
  #isInFront = false;

  constructor(ports: ContactRecommendationPorts) {
    super({
      card: undefined,
      candidates: new Map(),
      loading: true,
      hasMore: false,
      busy: false,
      error: null,
    });
    this.#ports = ports;
  }

  /** Whenever the page comes to the front. Gives what ends it there. */
  readonly enter = (): (() => void) => {
    this.#isInFront = true;
    void this.load();
    return () => {
      this.#isInFront = false;
      this.#visits += 1;
    };
  };

  readonly load = async (): Promise<void> => {
    if (!this.#isShown()) return;
    // Has to be raised before #run takes its check, or this load would count as outdated itself.
    this.#visits += 1;
    this.#offset = 0;
    this.change({
      card: undefined,
      candidates: new Map(),
      loading: true,
      hasMore: false,
      busy: this.#isSending,
      error: null,
    });
    await this.#run(async (requireCurrent) => {
      // The card comes first: if it can't be had, there is nothing to send and the rest is not
      // read.
      const card = await this.#readCard(requireCurrent);
      this.change({ card });
      // Needed before anybody is added, since #add leaves out whoever is in this set.
      this.#blocked = await listImPrivateBlocks(this.#ownUserId());
      requireCurrent();
      await this.#addChatPartners(requireCurrent);
      await this.#addFollowed(requireCurrent);
    });
  };

  /** Those whom the user follows come page by page: there may be thousands. */
  readonly loadMore = async (): Promise<void> => {
    const { loading, hasMore, error } = this.getState();
    // After an error no further page is read until the error is cleared, so scrolling doesn't
    // repeat a failing request. A new load clears it.
    if (!this.#isShown() || loading || !hasMore || error !== null) return;
    this.change({ loading: true });
    await this.#run((requireCurrent) => this.#addFollowed(requireCurrent));
  };

  /** Whether it was sent. */
  readonly send = async (recipientId: string): Promise<boolean> => {
    const { card, candidates } = this.getState();
    const isActive = this.#watch();
    // Only somebody in the current candidates can get the card, so an id from an older list is
    // refused. #isSending is set before the first wait, which stops a second tap.
    if (!isActive() || this.#isSending || !card || !candidates.has(recipientId)) return false;
    this.#isSending = true;
    this.change({ busy: true, error: null });
    const text = `${t('social.contactCardPreview', { name: card.name })}\n${card.uid}`;
    try {
      const { sendText } = this.#ports.readState();
      const isSent = await sendText('private', recipientId, text, undefined, card);
      // After the user has left, neither outcome is written to the state, which may belong to a
      // new visit by now.
      if (!isActive()) return false;
      if (!isSent) this.change({ error: t('social.contactCardSendFailed') });
      return isSent;
    } catch (error) {
      if (!isActive()) return false;
      captureError(error, { operation: 'native_im_contact_recommendation_send' });
      this.change({ error: messagingErrorText(error, 'social.contactCardSendFailed') });
      return false;
    } finally {
      this.#isSending = false;
      // Asks only isCurrent, not the visit: a load begun during the sending took busy over as
      // true, and nothing else would set it back.
      if (this.#ports.isCurrent()) this.change({ busy: false });
    }
  };

  /**
   * Runs one loading task and deals with its end. The task calls requireCurrent after its waits;
   * when outdated, that throws and so skips the remaining steps. The catch then recognises the
   * outdated run and neither logs nor shows the error.
   */
  async #run(task: (requireCurrent: () => void) => Promise<void>): Promise<void> {
    const isActive = this.#watch();
    const requireCurrent = () => {
      if (!isActive()) throw new Error('Stale contact recommendation');
    };
    try {
      await task(requireCurrent);
    } catch (error) {
      if (!isActive()) return;
      captureError(error, { operation: 'native_im_contact_recommendation_load' });
      this.change({ error: t('social.contactCardLoadFailed') });
    }
    // An outdated run leaves loading alone, because a newer load may still need it.
    if (isActive()) this.change({ loading: false });
  }

  async #readCard(requireCurrent: () => void): Promise<ContactCard> {
    const { userId, uid = '' } = this.#ports;
    const id = userId || (await resolveImQrUser(uid, { requireCurrent }));
    const profiles = await loadNativeImProfiles(this.#profileScope(), [id]);
    requireCurrent();
    // Matched by id, not taken as the first entry, so that a profile of somebody else can't end up
    // on the card.
    const profile = profiles.find((found) => found.userId === id);
    // The name that everybody knows: the recipient reads it.
    const card = profile && contactCardFromProfile(profile);
    if (!card) throw new Error('social.contactCardUnavailable');
    return card;
  }

  async #addChatPartners(requireCurrent: () => void): Promise<void> {
    const { conversations } = this.#ports.readState();
    const userIds = conversations
      .filter(({ kind }) => kind === 'private')
      .map(({ targetId }) => targetId);
    const found: NativeImProfile[] = [];
    // 120 private chats are asked for as 50, 50 and 20. The people found are added together after
    // the last group, so a failure in between adds none of them.
    for (let start = 0; start < userIds.length; start += PAGE_SIZE) {
      const chunk = userIds.slice(start, start + PAGE_SIZE);
      const profiles = await loadNativeImProfiles(this.#profileScope(), chunk);
      requireCurrent();
      // Chat partners without a social UID are not offered.
      found.push(...profiles.filter(({ socialUid }) => Boolean(socialUid)));
    }
    this.#add(found);
  }

  async #addFollowed(requireCurrent: () => void): Promise<void> {
    const page = await listImSocialFollowingPage(PAGE_SIZE, this.#offset, { requireCurrent });
    // Counts what was received, not what could be used: if 3 of 50 can't be parsed, the next page
    // still starts at 50 and nobody is read twice.
    this.#offset += page.users.length;
    const people = page.users.map(parseNativeImProfile).filter((person) => person !== undefined);
    this.#add(people);
    // An empty page ends the paging even if the service says there is more, since the offset would
    // stay the same and the same request would come again.
    this.change({ hasMore: page.hasMore && page.users.length > 0 });
  }

  /** Somebody who is there already keeps their place. */
  #add(people: readonly NativeImProfile[]): void {
    // A copy, so that the map already in the state is never altered.
    const candidates = new Map(this.getState().candidates);
    for (const person of people) {
      const { userId } = person;
      if (person.blocked === true || this.#blocked.has(userId)) candidates.delete(userId);
      else if (userId !== this.#ownUserId()) candidates.set(userId, person);
    }
    this.change({ candidates });
  }

  /**
   * Remembers the visit at the time of the call, so it has to be called before the first wait of
   * the work it guards.
   */
  #watch(): () => boolean {
    const visit = this.#visits;
    return () => visit === this.#visits && this.#isShown();
  }

  #isShown(): boolean {
    return this.#isInFront && this.#ports.isCurrent();
  }

  #ownUserId(): string {
    return this.#ports.readState().payload?.userId ?? '';
  }

  /**
   * Built anew for each request from the session's generation and the user, so profiles are looked
   * up under the session of that moment.
   */
  #profileScope(): string {
    const { generationRef } = this.#ports.readState().session;
    return nativeImResourceScope(generationRef.current, this.#ownUserId());
  }
}
