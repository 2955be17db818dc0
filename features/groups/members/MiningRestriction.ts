/*
 * Holds what is known about one member's mining and carries out the freeze. Opening it allows
 * requests and loads the record; closing it aborts the running request and makes late answers
 * count for nothing. A freeze first reads the record again and then sends the change if it is
 * still needed. Loads and freezes share one PageRequests, whose signal tells whether an answer may
 * still enter the state.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  freezeMarudoMining,
  type MarudoMiningRestriction,
  readMarudoMiningRestriction,
} from '@/im/requests/groups/miningRestriction';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { PageRequests } from './PageRequests';

interface MiningRestrictionState {
  /** Unknown while it loads, and after a failure. */
  readonly record?: MarudoMiningRestriction;
  readonly error: string;
  readonly busy: boolean;
  /**
   * Stays true when a freeze fails, so the sheet remains with the typed reason and the error.
   */
  readonly isEditing: boolean;
}

/** Whether one member may mine. A look at the service and a change never overlap. */
export class MiningRestriction extends StateHolder<MiningRestrictionState> {
  readonly #groupId: string;
  readonly #userId: string;
  readonly #requests: PageRequests;

  constructor(groupId: string, userId: string, isCurrent: () => boolean) {
    super({ error: '', busy: false, isEditing: false });
    this.#groupId = groupId;
    this.#userId = userId;
    this.#requests = new PageRequests(isCurrent);
  }

  /** Works until the page calls what this gives. */
  readonly open = (): (() => void) => {
    // Has to come before the load, which would otherwise find that no request is wanted and
    // return.
    this.#requests.open();
    void this.load();
    return () => {
      this.#requests.close();
    };
  };

  readonly load = async (): Promise<void> => {
    // Turned away while a freeze runs, since beginning a new request would abort the signal the
    // freeze depends on.
    if (!this.#requests.isWanted || this.getState().busy) return;
    const signal = this.#requests.begin();
    this.change({ record: undefined, error: '' });
    try {
      await this.#read(signal);
    } catch (error) {
      this.#fail(error, signal);
    }
  };

  /** True once the member can't mine, whoever stopped it. */
  readonly freeze = async (reason: string): Promise<boolean> => {
    // Blank reasons, such as a few spaces, end here without a request. The reason itself is passed
    // on as given, not trimmed.
    if (!reason.trim() || !this.#requests.isWanted || this.getState().busy) return false;
    const signal = this.#requests.begin();
    this.change({ busy: true, error: '' });
    try {
      // The shown record may be outdated or gone after a failure, so the decision rests on a new
      // one. Undefined means that the page was left while reading.
      const before = await this.#read(signal);
      if (!before) return false;
      if (!before.miningFrozen) {
        // Thrown to reach the catch below, which logs it and shows the general failure text.
        if (!before.canFreeze) throw new Error('Mining freeze permission changed');
        const record = await freezeMarudoMining(this.#groupId, this.#userId, reason, signal);
        if (!this.#requests.counts(signal)) return false;
        this.change({ record });
      }
      this.change({ isEditing: false });
      return true;
    } catch (error) {
      this.#fail(error, signal);
      return false;
    } finally {
      // Runs on the early returns too. Otherwise a freeze cut off by leaving the page would block
      // later loads and freezes.
      this.change({ busy: false });
    }
  };

  readonly edit = (): void => this.change({ isEditing: true });

  readonly stopEditing = (): void => {
    // The sheet can't be dismissed in the middle of a freeze; its outcome decides whether editing
    // ends.
    if (!this.getState().busy) this.change({ isEditing: false });
  };

  /**
   * Puts the record into the state and also returns it. A failed request throws, and the caller
   * hands that to #fail.
   */
  async #read(signal: AbortSignal): Promise<MarudoMiningRestriction | undefined> {
    const record = await readMarudoMiningRestriction(this.#groupId, this.#userId, signal);
    if (!this.#requests.counts(signal)) return undefined;
    this.change({ record });
    return record;
  }

  /**
   * Errors of a request that no longer counts, among them the abort on leaving, are neither logged
   * nor shown.
   */
  #fail(error: unknown, signal: AbortSignal): void {
    if (!this.#requests.counts(signal)) return;
    captureError(error, { operation: 'native_im_marudo_mining_restriction' });
    // Just errors of this class are handed on for their text; others, such as a lost connection,
    // get the general message.
    const isOfService = error instanceof AppBusinessError;
    this.change({
      record: undefined,
      error: messagingErrorText(isOfService ? error : '', 'marudoModeration.failed'),
    });
  }
}
