/*
 * Resolves a public id to a messaging id and hands it to `open`, or keeps a message for the
 * screen. `run` guards each attempt with `LatestWork` and `isActive`, and `#resolve` tries the
 * user's own account, then the known profiles, then the request. A result or failure that is no
 * longer wanted changes nothing.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { resolveImQrUser } from '@/im/requests/resolveImQrUser';
import type { NativeImState } from '@/im/session/nativeImState';
import { LatestWork } from '@/platform/queue/LatestWork';
import { describeLookupFailure } from './lookupFailure';

interface QrUserLookupState {
  readonly loading: boolean;
  /** Why nobody was found; empty for no failure. */
  readonly message: string;
}

type Account = Pick<NativeImState, 'payload' | 'profiles'>;

/** Whose code it is. `open` gets the messaging id, once. */
export class QrUserLookup extends StateHolder<QrUserLookupState> {
  readonly #uid: string;
  readonly #readAccount: () => Account;
  readonly #open: (userId: string) => void;
  readonly #attempts = new LatestWork();

  constructor(uid: string, readAccount: () => Account, open: (userId: string) => void) {
    // Starts as loading, so the first render shows the wait before `run` has been called.
    super({ loading: true, message: '' });
    this.#uid = uid;
    this.#readAccount = readAccount;
    this.#open = open;
  }

  readonly run = async (isActive: () => boolean): Promise<void> => {
    if (!isActive()) return;
    const isWanted = this.#attempts.begin(isActive);
    this.change({ loading: true, message: '' });
    try {
      const userId = await this.#resolve(isWanted);
      if (isWanted()) this.#open(userId);
    } catch (error) {
      // A stale attempt leaves `loading` as it was; a newer run, such as the one on the next
      // focus, takes the state over.
      if (!isWanted()) return;
      captureError(error, { operation: 'native_im_qr_user' });
      this.change({ loading: false, message: describeLookupFailure(error) });
    }
  };

  async #resolve(isWanted: () => boolean): Promise<string> {
    // Read at the start of each attempt, so a retry sees profiles that have arrived since.
    const { payload, profiles } = this.#readAccount();
    const isMeant = (person: { readonly socialUid?: unknown; readonly publicUid?: unknown }) =>
      person.socialUid === this.#uid || person.publicUid === this.#uid;
    // The user's own code is settled here without a request.
    if (payload && isMeant(payload)) return payload.userId;
    // A known profile doesn't end the lookup: its `userId` goes along with the request as a hint,
    // or `undefined` when nobody matches.
    const known = [...profiles.values()].find(isMeant);
    // Lets the request stop midway by throwing. The error lands in the `catch` of `run`, where the
    // same check keeps a stale attempt from being reported.
    const requireCurrent = () => {
      if (!isWanted()) throw new Error('Stale QR lookup');
    };
    return resolveImQrUser(this.#uid, { requireCurrent }, known?.userId as string | undefined);
  }
}
