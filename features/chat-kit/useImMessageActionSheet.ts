/*
 * Keeps the chosen message and the step its sheet is at, and derives title, description and
 * buttons from them. A button leads to press, which hands the message to a callback, moves the
 * sheet to another step or starts work through run. Recall, delete and report first need a
 * confirmation, after which confirm starts the work. Work from run goes one at a time, and its
 * failures reach the user through onError.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/messageTranslation';
import { captureError } from '@/api/log/captureError';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { shownMessageText } from '@/im/model/attachmentText';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { isOnService } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';
import { clipboard } from '@/platform/clipboard/clipboard';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { listMessageActions, type MessageActionId } from './actions/offeredActions';
import { type ImMessageReaction, NO_REACTIONS } from './actions/reactionSummaries';
import { reportMessage } from './actions/reportMessage';
import {
  ACTION_LABELS,
  CONFIRMATION_TEXTS,
  type MessageConfirmation,
  REPORT_REASONS,
} from './actions/sheetTexts';

export interface ImMessageAction {
  readonly id: string;
  readonly label: string;
  readonly destructive?: boolean;
  readonly onPress: () => void;
}

/**
 * The two strings are lists to choose from, and an object is a confirmation, so typeof step is
 * enough to tell whether the user is confirming.
 */
interface Selection {
  readonly message: NativeImMessage;
  /** What is being asked of the user. */
  readonly step: 'action' | 'reason' | MessageConfirmation;
}

type OnMessage = (message: NativeImMessage) => void;
/**
 * Recalling and deleting share this shape, which lets confirm pick one of them and call it the
 * same way.
 */
type Change = (kind: ImConversationKind, targetId: string, messageId: string) => Promise<void>;

interface MessageActionSheetOptions {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly userId: string | undefined;
  /** Looks after the group. */
  readonly isManager: boolean;
  /** Whether the message has been taken back since it was chosen: nothing can be done with it then. */
  readonly isRecalled: (message: NativeImMessage) => boolean;
  readonly recallMessage: Change;
  readonly deleteMessage: Change;
  /** Shows why something didn't work, until the next one begins. */
  readonly onError: (text: string | null) => void;
  readonly getReactions: (messageUId: string) => readonly ImMessageReaction[];
  readonly isReactionPending: (messageUId: string, id: string) => boolean;
  /** These three are left out while nobody may write. */
  readonly onReact?: (message: NativeImMessage, id: string) => Promise<void>;
  readonly onReply?: OnMessage;
  readonly onRetry?: (message: NativeImMessage) => Promise<void>;
  readonly groupPin: {
    readonly canManage: boolean;
    /**
     * Null while nothing is pinned. Its messageUId decides which message gets the label for
     * removing the pin.
     */
    readonly pin: { readonly messageUId: string } | null;
    readonly toggle: (message: NativeImMessage) => Promise<void>;
  };
  readonly onForwardContact: (uid: string) => void;
  readonly onSaveFavorite?: OnMessage;
  readonly onTranslate?: OnMessage;
  readonly hasTranslation?: (messageId: string) => boolean;
}

/**
 * The same three that press takes to a further step instead of acting at once.
 */
const DESTRUCTIVE: readonly MessageActionId[] = ['recall', 'report', 'delete'];

export type ImMessageActionSheet = ReturnType<typeof useImMessageActionSheet>;

/** What can be done with one message of an open chat. */
export function useImMessageActionSheet(options: MessageActionSheetOptions) {
  const { kind, targetId, userId, isManager, groupPin, onReact, onReply, onRetry } = options;
  const { onTranslate, onSaveFavorite, onForwardContact } = options;
  const t = useT();
  // User, kind and target together, such as 'u1:private:u2'. Without a userId the first part is
  // empty: ':private:u2'.
  const scope = [userId, kind, targetId].join(':');
  const isCurrent = useNativeImOperationScope(`message-actions:${scope}`);
  const [chosen, select] = useScopedState<Selection | null>(scope, null);
  // Worked out on each render, so the sheet closes by itself when its message is recalled while it
  // is open. Nothing has to clear the stored choice for that.
  const selection = chosen && options.isRecalled(chosen.message) ? null : chosen;
  const { isBusy, runAlone } = useRunAlone();
  const close = () => select(null);

  /** The sheet is gone before the work begins. */
  function run(operation: string, failureKey: MessageKey, work: () => Promise<void>): void {
    // While other work runs, or once the scope has passed, the press is dropped: the sheet stays
    // as it is and an earlier error isn't cleared.
    if (isBusy() || !isCurrent()) return;
    close();
    options.onError(null);
    void runAlone(async () => {
      try {
        await work();
      } catch (error) {
        captureError(error, { operation });
        // Asked again because the chat may have changed during the work. The error is logged in
        // any case but shown only where it belongs.
        if (isCurrent()) options.onError(messagingErrorText(error, failureKey));
      }
    });
  }

  // Names the operation after the action, as in 'native_im_message_recall', and takes the failure
  // text from the same table as the sheet's own texts.
  function confirm(message: NativeImMessage, confirmation: MessageConfirmation): void {
    const { action } = confirmation;
    run(`native_im_message_${action}`, CONFIRMATION_TEXTS[action].failure, () => {
      // Only a report carries a reason, so this test singles it out; what remains is recall or
      // delete.
      if ('reason' in confirmation) return reportMessage(message, confirmation.reason, isCurrent);
      const change = action === 'recall' ? options.recallMessage : options.deleteMessage;
      return change(kind, targetId, message.id);
    });
  }

  function press(id: MessageActionId, message: NativeImMessage): void {
    // For callbacks that merely take the message over. They are called at once and outside run, so
    // neither its busy check nor its error text applies to them. One that is left out just closes
    // the sheet.
    const hand = (take?: (message: NativeImMessage) => void) => {
      close();
      take?.(message);
    };
    // The Record type makes the compiler demand an entry here for each new MessageActionId.
    const presses: Record<MessageActionId, () => void> = {
      // The async function gives run a promise even when onRetry is left out.
      retry: () =>
        run('native_im_message_retry', 'social.messageRetryFailed', async () => onRetry?.(message)),
      reply: () => hand(onReply),
      copy: () =>
        run('native_im_message_copy', 'social.messageCopyFailed', () =>
          clipboard.write(shownMessageText(message, t)),
        ),
      translate: () => hand(onTranslate),
      // Just the uid of a contact card is passed on; for a message without a card, the sheet
      // closes and nothing else happens.
      forward: () => hand(({ contactCard }) => contactCard && onForwardContact(contactCard.uid)),
      favorite: () => hand(onSaveFavorite),
      pin: () =>
        run('native_im_group_pin_action', 'social.groupPinFailed', () => groupPin.toggle(message)),
      // These three start no work. They replace the selection with the same message at another
      // step, so the sheet stays open and shows different buttons.
      recall: () => select({ message, step: { action: 'recall' } }),
      report: () => select({ message, step: 'reason' }),
      delete: () => select({ message, step: { action: 'delete' } }),
    };
    presses[id]();
  }

  // Pinning and unpinning share one id, as do showing and hiding a translation. Only the label
  // differs; press calls the same toggle or callback for both.
  function labelOf(id: MessageActionId, message: NativeImMessage): string {
    if (id === 'pin' && groupPin.pin?.messageUId === message.messageUId) {
      return t('social.groupPinRemove');
    }
    if (id === 'translate' && options.hasTranslation?.(message.id)) {
      return t('messageTranslation.hide');
    }
    return t(ACTION_LABELS[id]);
  }

  function listActions({ message, step }: Selection): readonly ImMessageAction[] {
    if (step === 'reason') {
      // A reason leads on to a confirmation, so a report takes three presses: report, reason,
      // confirm.
      return REPORT_REASONS.map((reason) => ({
        id: reason,
        // Its type takes "other" for a plural.
        label: t(`social.messageReportReason_${reason}` as MessageKey),
        onPress: () => select({ message, step: { action: 'report', reason } }),
      }));
    }
    // With both strings ruled out, step is a confirmation here. Cancelling closes the sheet and
    // doesn't lead back to the previous step.
    if (step !== 'action') {
      const label = t(CONFIRMATION_TEXTS[step.action].confirm);
      return [
        { id: 'confirm', label, destructive: true, onPress: () => confirm(message, step) },
        { id: 'cancel', label: t('common.cancel'), onPress: close },
      ];
    }
    // Some rights are read from the callbacks: leaving out onReply makes canWrite false, and
    // onTranslate and onSaveFavorite work alike.
    const rights = {
      userId,
      isManager,
      canWrite: onReply !== undefined,
      canTranslate: onTranslate !== undefined,
      canForward: true,
      canSaveFavorite: onSaveFavorite !== undefined,
      canPin: groupPin.canManage,
      // There the service takes none: the user would choose a reason for nothing.
      canReport: !isProductionSelfHostedDeployment(),
    };
    // Which actions there are, and in what order, is up to listMessageActions; here they only get
    // their label, look and handler.
    return listMessageActions(message, rights).map((id) => ({
      id,
      label: labelOf(id, message),
      destructive: DESTRUCTIVE.includes(id),
      onPress: () => press(id, message),
    }));
  }

  const message = selection?.message;
  // A closed sheet counts as being at the first step, which gives it a title even without a
  // message.
  const step = selection?.step ?? 'action';
  const isConfirming = typeof step === 'object';
  const texts = isConfirming ? CONFIRMATION_TEXTS[step.action] : undefined;
  const stepTitle = step === 'reason' ? 'social.messageReportReason' : 'social.messageActions';
  // Without an id there is nothing to look up, so reactions falls back to NO_REACTIONS and
  // getReactions isn't called.
  const messageUId = message?.messageUId ?? '';
  return {
    open: selection !== null,
    confirming: isConfirming,
    choosingReason: step === 'reason',
    title: t(texts?.title ?? stepTitle),
    description: texts
      ? t(texts.description)
      : (message && shownMessageText(message, t)) || t('social.mediaMessage'),
    actions: selection ? listActions(selection) : [],
    reactable: onReact !== undefined && message !== undefined && isOnService(message),
    reactions: messageUId ? options.getReactions(messageUId) : NO_REACTIONS,
    isReactionPending: (id: string) => options.isReactionPending(messageUId, id),
    // Goes through run like the other work: the sheet closes first, and a reaction pressed while
    // something is under way is dropped.
    react: (id: string) => {
      if (!message || !onReact) return;
      run('native_im_message_reaction', 'social.messageReactionFailed', () => onReact(message, id));
    },
    close,
    // System messages and those still being sent don't open the sheet. Any other message starts at
    // the list of actions, even if the sheet was at a later step.
    show: (shown: NativeImMessage) => {
      if (!shown.system && shown.delivery !== 'sending') select({ message: shown, step: 'action' });
    },
  };
}
