/*
 * Asks the service which channels refer to a title and keeps the answer for the question about its
 * deletion. Only the latest lookup counts: a new one, or forgetting, aborts the one before, and an
 * aborted lookup changes nothing when it ends. A failure leaves no finding, so there is nothing on
 * which a deletion could be offered.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { GroupTitle } from '@/im/model/groups/groupTitles';
import { readGroupTitleChannelReferences } from '@/im/requests/groups/titles';

interface TitleReferencesState {
  readonly isLooking: boolean;
  readonly failed: boolean;
  /** A title that may go, unless there are channels that let its holders in. */
  readonly found: { readonly title: GroupTitle; readonly channels: readonly string[] } | null;
}

/** Looks where a title is needed, before it is deleted. */
export class TitleReferences extends StateHolder<TitleReferencesState> {
  readonly #groupId: string;
  #lookup?: AbortController;

  constructor(groupId: string) {
    super({ isLooking: false, failed: false, found: null });
    this.#groupId = groupId;
  }

  async look(title: GroupTitle): Promise<void> {
    this.#lookup?.abort();
    const lookup = new AbortController();
    this.#lookup = lookup;
    // Clears the earlier finding first, so the dialog can't show one title while another is looked
    // up.
    this.change({ isLooking: true, failed: false, found: null });
    try {
      const { signal } = lookup;
      const answer = await readGroupTitleChannelReferences(this.#groupId, title.titleId, signal);
      // The answer can arrive although the lookup was aborted, and would then overwrite a newer
      // one.
      if (signal.aborted) return;
      const channels = answer.channels.map((channel) => channel.title);
      this.change({ isLooking: false, found: { title, channels } });
    } catch (error) {
      if (lookup.signal.aborted) return;
      captureError(error, { operation: 'group_title_channel_references' });
      this.change({ isLooking: false, failed: true });
    }
  }

  /**
   * A fixed function of the object, so it can be handed over as an effect’s cleanup or as a
   * handler without binding.
   */
  readonly forget = (): void => {
    this.#lookup?.abort();
    this.change({ isLooking: false, failed: false, found: null });
  };
}
