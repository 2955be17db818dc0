/*
 * Puts a question before the room's irreversible actions and calls the matching callback only when
 * the user confirms. The questions share one helper, which translates the texts and opens the
 * dialog; the caller has to render the returned dialog element for them to appear. Leaving is the
 * special case, since the user's role decides whether a question is asked, what it says and
 * whether they step down first.
 */
import '@/ui/i18n/messages/liveRoom';
import { recordText } from '@/features/messaging-kit/recordText';
import { useNativeImConfirmation } from '@/features/messaging-kit/useNativeImConfirmation';
import { personName } from '@/im/model/personName';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { type MessageValues, useT } from '@/ui/i18n/t';
import type { LiveProfiles } from '../stage/liveSeat';

export type MicReview = 'approve' | 'reject';

interface LiveConfirmationInput {
  readonly profiles: LiveProfiles;
  /** "direct" asks nothing; a speaker steps down before they go. */
  readonly exitMode: 'direct' | 'host' | 'cohost';
  readonly onClearMicRequests: () => unknown;
  readonly onEndStream: () => unknown;
  readonly onCloseRoom: () => unknown;
  readonly onDisconnectHost: (userId: string) => unknown;
  /**
   * Leaving the room passes stayInRoom as false; the other two uses pass no options.
   */
  readonly onDisconnectSelf: (options?: { readonly stayInRoom: boolean }) => Promise<unknown>;
  readonly onReviewMic: (requestId: string | number, action: MicReview) => unknown;
  readonly onExit: () => unknown;
}

/**
 * Derived from the hook's return value, so a question added there appears in this type without a
 * second edit.
 */
export type LiveConfirmations = ReturnType<typeof useNativeImLiveConfirmations>;

/** Asks before anything in a room that can't be taken back. */
export function useNativeImLiveConfirmations(input: LiveConfirmationInput) {
  const t = useT();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // Supplies the name for a message's placeholder. Where personName gives an empty text, the
  // address in the profile stands in for it.
  const nameOf = (userId: string) => {
    const profile = input.profiles.get(userId);
    return { name: personName(profile) || recordText(profile, 'address') };
  };
  // The three keys are read by position: title, message, confirm label. A question counts as
  // destructive unless the caller says otherwise, so a new one gets the stricter look by default.
  const ask = (
    [title, message, confirm]: readonly [MessageKey, MessageKey, MessageKey],
    onConfirm: () => void,
    { values, destructive = true }: { values?: MessageValues; destructive?: boolean } = {},
  ) =>
    showNativeImConfirmation({
      title: t(title),
      message: t(message, values),
      cancelLabel: t('common.cancel'),
      confirmLabel: t(confirm),
      destructive,
      onConfirm,
    });

  return {
    confirmationDialog,
    // The callback's result is discarded here, as in most of the questions below, so a failure has
    // to be handled by the callback itself.
    clearMicRequests: () =>
      ask(
        ['social.liveQueueClearTitle', 'social.liveQueueClearMessage', 'social.liveQueueClear'],
        () => void input.onClearMicRequests(),
      ),
    endStream: () =>
      ask(
        ['social.liveEndTitle', 'social.liveEndMessage', 'social.liveConfirmEnd'],
        () => void input.onEndStream(),
      ),
    closeRoom: () =>
      ask(
        ['social.liveCloseTitle', 'social.liveCloseMessage', 'social.liveCloseRoom'],
        () => void input.onCloseRoom(),
      ),
    disconnectHost: (userId: string) =>
      ask(
        ['social.liveMicRemoveTitle', 'social.liveMicRemoveConfirm', 'social.liveMicRemoveAction'],
        () => void input.onDisconnectHost(userId),
        { values: nameOf(userId) },
      ),
    disconnectSelf: () =>
      ask(
        [
          'social.liveMicDisconnectTitle',
          'social.liveMicDisconnectConfirm',
          'social.liveMicDisconnect',
        ],
        () => void input.onDisconnectSelf(),
      ),
    // Ends in the same callback as disconnectSelf and differs from it in wording alone: a request
    // is withdrawn the same way as a seat is left.
    cancelMicRequest: () =>
      ask(
        ['social.liveMicCancelTitle', 'social.liveMicCancelConfirm', 'social.liveMicCancel'],
        () => void input.onDisconnectSelf(),
      ),
    // The user's id serves only the name in the message; the request's id and the action go to the
    // callback. Approving is the one question here that isn't marked destructive: "approve" gives
    // false, "reject" gives true.
    reviewMic: (requestId: string | number, action: MicReview, userId: string) =>
      ask(
        action === 'approve'
          ? [
              'social.liveMicApproveTitle',
              'social.liveMicApproveConfirm',
              'social.liveMicApproveAction',
            ]
          : [
              'social.liveMicRejectTitle',
              'social.liveMicRejectConfirm',
              'social.liveMicRejectAction',
            ],
        () => void input.onReviewMic(requestId, action),
        { values: nameOf(userId), destructive: action !== 'approve' },
      ),
    exitRoom: () => {
      // Read when leaving is asked for, so an open dialog keeps the role and the exit callback it
      // was opened with.
      const { exitMode, onExit } = input;
      if (exitMode === 'direct') {
        onExit();
        return;
      }
      const isHost = exitMode === 'host';
      const message = isHost ? 'social.liveExitHostConfirm' : 'social.liveExitCohostConfirm';
      ask(['social.liveExitTitle', message, 'social.liveExitAction'], async () => {
        // A speaker's exit waits for the stepping down, and if that rejects, onExit isn't reached.
        // A host has no such step and goes on to onExit directly.
        if (!isHost) await input.onDisconnectSelf({ stayInRoom: false });
        onExit();
      });
    },
  };
}
