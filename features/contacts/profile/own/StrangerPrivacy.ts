/*
 * Keeps the setting that blocks strangers in step with the service. load reads it, and update
 * sends a new value and then shows what the service answers, not what was asked for. Until a load
 * has succeeded the value is null and update does nothing.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { getImStrangerPrivacy, updateImStrangerPrivacy } from '@/im/requests/relationships';

interface StrangerPrivacyState {
  /** Null while nobody knows. */
  readonly blockStrangers: boolean | null;
  readonly isUpdating: boolean;
  readonly hasFailed: boolean;
}

/** Whether strangers may write to the user, as the service holds it. */
export class StrangerPrivacy extends StateHolder<StrangerPrivacyState> {
  constructor() {
    super({ blockStrangers: null, isUpdating: false, hasFailed: false });
  }

  readonly load = async (): Promise<void> => {
    try {
      const { blockStrangers } = await getImStrangerPrivacy();
      // Only a literal true counts as blocking; an answer without the field becomes false, not
      // null.
      this.change({ blockStrangers: blockStrangers === true, hasFailed: false });
    } catch (error) {
      captureError(error, { operation: 'native_im_stranger_privacy_load' });
      this.change({ hasFailed: true });
    }
  };

  readonly update = async (wanted: boolean): Promise<void> => {
    const { blockStrangers: known, isUpdating } = this.getState();
    if (known === null || isUpdating) return;
    this.change({ isUpdating: true, hasFailed: false });
    try {
      const { blockStrangers } = await updateImStrangerPrivacy(wanted);
      this.change({ blockStrangers: blockStrangers === true });
    } catch (error) {
      captureError(error, { operation: 'native_im_stranger_privacy_update' });
      // The answer may be all that was lost.
      await this.load();
      // Replaces what load said about failure. If true was wanted and the reload finds true, the
      // update did arrive and no failure is shown.
      this.change({ hasFailed: this.getState().blockStrangers !== wanted });
    } finally {
      this.change({ isUpdating: false });
    }
  };
}
