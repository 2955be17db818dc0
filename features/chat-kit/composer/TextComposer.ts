/*
 * Keeps the draft of a chat apart from its view, and sends it. The ports must be handed over
 * through follow before anything can go out, and again when they change; close takes them away.
 * Submitting empties the field at once and works on a copy, which comes back after a failure only
 * if the draft is untouched since. A copy that comes back stays linked with the unsent row in the
 * chat where one is known, so that the next press resends that row instead of making a second
 * message.
 */
import type { TextInput } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  editMentionDraft,
  insertDraftMention,
  type MentionCandidate,
  type MentionQuery,
  mentionQueryAt,
  moveMention,
} from '@/im/model/mentionDraft';
import { canAnswerMessage } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { DraftMention } from '@/im/model/sendPolicy';
import { imRequestRetryAfter } from '@/im/requests/requestRecovery';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { unsentRowOf } from '@/im/session/sending/unsentRow';
import { t } from '@/ui/i18n/t';
import {
  findDraftRefusal,
  resendDraft,
  type SentDraft,
  sendDraft,
  type TextComposerPorts,
} from './sendDraft';
import { findUnsentRow, type UnsentDraft } from './unsentDraft';

export interface TextSelection {
  readonly start: number;
  readonly end: number;
}

interface TextComposerState {
  readonly text: string;
  /**
   * Offsets count in the text as written, with its leading spaces.
   */
  readonly mentions: readonly DraftMention[];
  /** Put on the field until that reports it back. */
  readonly inputSelection: TextSelection | undefined;
  readonly mentionQuery: MentionQuery | undefined;
  readonly reply: NativeImMessage | undefined;
  /** The service has asked to wait. */
  readonly isThrottled: boolean;
  /** Counts the mentions that were picked: after each the user writes on. */
  readonly focusRequests: number;
}

/**
 * Leaves out isThrottled and focusRequests, so emptying the draft neither ends a pause nor resets
 * the count.
 */
const EMPTY = {
  text: '',
  mentions: [],
  inputSelection: undefined,
  mentionQuery: undefined,
  reply: undefined,
} as const;

/** What one user writes in one chat. */
export class TextComposer extends StateHolder<TextComposerState> {
  readonly inputRef: { current: TextInput | null } = { current: null };
  /**
   * Null before the first follow and after close; submitting, mentioning and replying then do
   * nothing.
   */
  #ports: TextComposerPorts | null = null;
  /**
   * The last known caret or range, kept even when inputSelection is undefined.
   */
  #selection: TextSelection = { start: 0, end: 0 };
  /** Another one for each change of the draft: a failed send gives back only what nobody has written over. */
  #revision = {};
  /**
   * The draft as it was given back, with the id of its message; forgotten when the draft is
   * cleared.
   */
  #unsent: UnsentDraft | undefined;
  #throttleTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    super({ ...EMPTY, isThrottled: false, focusRequests: 0 });
  }

  follow(ports: TextComposerPorts): void {
    this.#ports = ports;
    // It may have arrived after all.
    const row = findUnsentRow(this.#unsent, this.#readDraft(), ports.messages);
    // A sent row means that the draft in the field stands in the chat already, so the draft and
    // its error go.
    if (row?.delivery !== 'sent') return;
    this.#clear();
    ports.onError(null);
  }

  /** The chat is gone: nobody hears of what is still being sent. */
  close(): void {
    this.#ports = null;
  }

  readonly onChangeText = (text: string): void => {
    const draft = this.getState();
    // The caret doesn't come with the text, so it is worked out from the old and the new draft.
    const { cursor, mentions } = editMentionDraft(draft.text, text, draft.mentions);
    this.#selection = { start: cursor, end: cursor };
    this.#write({
      text,
      mentions,
      inputSelection: undefined,
      mentionQuery: this.#queryAt(cursor, text, mentions),
    });
  };

  readonly onSelectionChange = (selection: TextSelection): void => {
    const { inputSelection } = this.getState();
    if (inputSelection && !isSameSelection(inputSelection, selection)) {
      // It tells of where the caret was before: a new record has it put right.
      this.change({ inputSelection: { ...inputSelection } });
      return;
    }
    this.#selection = selection;
    const isCaret = selection.start === selection.end;
    const mentionQuery = isCaret ? this.#queryAt(selection.end) : undefined;
    // Uses change and not #write: moving the caret is no edit, and mustn't keep a failed draft
    // from coming back.
    this.change({ inputSelection: undefined, mentionQuery });
  };

  readonly dismissMentions = (): void => this.change({ mentionQuery: undefined });

  readonly mentionUser = (candidate: MentionCandidate): void => {
    const ports = this.#ports;
    if (!ports?.canCompose || ports.kind !== 'group') return;
    if (candidate.all ? !ports.canMentionAll : candidate.userId === ports.userId) return;
    const { text, mentions, focusRequests } = this.getState();
    // An open query is replaced together with its "@"; without one, the mention goes in at the
    // selection.
    const range = this.#queryAt(this.#selection.end) ?? this.#selection;
    const draft = insertDraftMention(text, mentions, range, candidate);
    if (!draft) return;
    const caret = { start: draft.cursor, end: draft.cursor };
    this.#selection = caret;
    this.#write({
      text: draft.text,
      mentions: draft.mentions,
      inputSelection: caret,
      mentionQuery: undefined,
      focusRequests: focusRequests + 1,
    });
  };

  readonly replyTo = (message: NativeImMessage): void => {
    const ports = this.#ports;
    const isOfChat =
      message.conversationKind === ports?.kind && message.targetId === ports.targetId;
    if (!ports?.canCompose || !isOfChat || !canAnswerMessage(message)) return;
    this.#write({ reply: message, focusRequests: this.getState().focusRequests + 1 });
  };

  readonly cancelReply = (): void => {
    this.#write({ reply: undefined });
  };

  readonly submit = async (): Promise<void> => {
    const ports = this.#ports;
    const draft = this.#readDraft();
    const isReady = ports?.userId && ports.canCompose && !this.getState().isThrottled;
    if (!draft.text || !isReady) return;
    const refusal = findDraftRefusal(draft, ports);
    // Called without a refusal too, which clears the error of an earlier attempt.
    ports.onError(refusal && t(refusal));
    if (refusal) return;

    // Has to come before #clear, which forgets #unsent.
    const row = findUnsentRow(this.#unsent, draft, ports.messages);
    // Emptied before the first await, so that a second quick press finds nothing to send.
    const revision = this.#clear();
    // The keyboard stays up.
    this.inputRef.current?.focus();
    // Compares generations, not ports, as follow may bring new ports within the same session.
    // After close it is false.
    const isCurrent = () => this.#ports?.generation === ports.generation;
    const isUntouched = () => isCurrent() && this.#revision === revision;
    try {
      const isSent = await (row ? resendDraft(row, ports) : sendDraft(draft, ports));
      if (isSent || !isUntouched()) return;
      this.#giveBack(draft, t('social.messageSendCancelled'), row?.clientMessageId);
    } catch (error) {
      captureError(error, { operation: 'native_im_send_text' });
      const wait = imRequestRetryAfter(error);
      const reason =
        wait > 0
          ? t('social.messageRequestThrottled')
          : messagingErrorText(error, 'social.messageSendFailed');
      // Depends on the session alone, so the pause also holds when the draft has changed
      // meanwhile.
      if (wait > 0 && isCurrent()) this.#throttle(wait, reason);
      if (isUntouched()) {
        // An error that names no row keeps the link to the row that was just resent.
        this.#giveBack(draft, reason, unsentRowOf(error) ?? row?.clientMessageId);
      }
    }
  };

  #readDraft(): SentDraft {
    const { text, mentions, reply } = this.getState();
    const trimmed = text.length - text.trimStart().length;
    return {
      text: text.trim(),
      mentions: mentions.map((mention) => moveMention(mention, -trimmed)),
      reply,
    };
  }

  #clear(): object {
    this.#selection = { start: 0, end: 0 };
    this.#unsent = undefined;
    return this.#write(EMPTY);
  }

  #queryAt(
    caret: number,
    text = this.getState().text,
    mentions = this.getState().mentions,
  ): MentionQuery | undefined {
    // Members are looked up only in a group where the user may write.
    const isOpen = this.#ports?.kind === 'group' && this.#ports.canCompose;
    return isOpen ? mentionQueryAt(text, caret, mentions) : undefined;
  }

  #giveBack(draft: SentDraft, reason: string, clientMessageId: string | undefined): void {
    const end = { start: draft.text.length, end: draft.text.length };
    this.#selection = end;
    // Without an id there is no row to resend, and the next press sends a new message.
    this.#unsent = clientMessageId ? { ...draft, clientMessageId } : undefined;
    this.#write({ ...draft, inputSelection: end, mentionQuery: undefined });
    this.#ports?.onError(reason);
  }

  /** Also says so to whoever is writing the next message already. */
  #throttle(wait: number, reason: string): void {
    // An earlier timer would otherwise lift the new pause too soon.
    clearTimeout(this.#throttleTimer);
    this.#throttleTimer = setTimeout(() => this.change({ isThrottled: false }), wait);
    this.change({ isThrottled: true });
    this.#ports?.onError(reason);
  }

  #write(changes: Partial<TextComposerState>): object {
    // A fresh object equals no earlier one, so comparing identity is enough to notice an edit,
    // even one that restores the same text.
    this.#revision = {};
    this.change(changes);
    return this.#revision;
  }
}

/**
 * Compares the numbers, since two records of the same place needn't be the same object.
 */
function isSameSelection(one: TextSelection, other: TextSelection): boolean {
  return one.start === other.start && one.end === other.end;
}
