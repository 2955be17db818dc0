import '@/ui/i18n/messages/communityChat';
import type { TextInput } from 'react-native';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  editMentionDraft,
  insertDraftMention,
  type MentionCandidate,
  type MentionQuery,
  mentionQueryAt,
} from '@/im/model/mentionDraft';
import type { DraftMention } from '@/im/model/sendPolicy';
import {
  type CommunityMessage,
  type CommunityMessagePayload,
  type CommunityPendingMessage,
  isRemovedCommunityMessage,
} from '@/im/model/topics/communityMessages';
import {
  buildCommunityTextPayload,
  isAnswerable,
  sentCommunityText,
} from '@/im/model/topics/communityText';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { CommunityMessageController } from '@/im/session/topics/communityMessageController';

/** What is written; another record for each change. */
interface Draft {
  readonly value: string;
  readonly mentions: readonly DraftMention[];
  readonly reply?: CommunityMessage;
  /** The message that the service refused, as long as nobody has made another one of it. */
  readonly recovered?: CommunityMessagePayload;
}

interface DraftState {
  readonly draft: Draft;
  /** Put on the field until that reports it back. */
  readonly inputSelection: { readonly start: number; readonly end: number } | undefined;
  readonly mentionQuery: MentionQuery | undefined;
  /** Why the last one couldn't be sent. */
  readonly error: string | null;
  /** Counts the answers and mentions that were picked: after each the user writes on. */
  readonly focusRequests: number;
}

export interface DraftPorts {
  readonly canSend: boolean;
  readonly allowMentions: boolean;
  readonly pending: CommunityPendingMessage | null;
  readonly rejected: CommunityPendingMessage | null;
  readonly controller: Pick<CommunityMessageController, 'send' | 'snapshot'>;
  readonly visibleMessages: readonly CommunityMessage[];
  /** Keeps the text for the next visit. */
  readonly onChange?: (text: string) => void;
}

interface Submission {
  readonly draft: Draft;
  readonly onChange: DraftPorts['onChange'];
}

const EMPTY: Draft = { value: '', mentions: [] };

/** What one user writes in one conversation. */
export class MessageDraft extends StateHolder<DraftState> {
  readonly inputRef: { current: TextInput | null } = { current: null };
  /** Untouched since the conversation was opened. */
  readonly #first: Draft;
  #ports: DraftPorts | null = null;
  #cursor: number | undefined;
  #submission: Submission | undefined;
  /** Was to be sent when the user's rights changed: it goes out as soon as it may. */
  #delayed: Draft | undefined;
  /** The last one that went out, with the empty draft that took its place. */
  #cleared: (Submission & { readonly successor: Draft }) | undefined;

  constructor(value = '') {
    const draft = { value, mentions: [] };
    super({
      draft,
      inputSelection: undefined,
      mentionQuery: undefined,
      error: null,
      focusRequests: 0,
    });
    this.#first = draft;
  }

  /** After each drawing. */
  follow(ports: DraftPorts): void {
    const last = this.#ports;
    this.#ports = ports;
    if (ports.pending && ports.pending !== last?.pending) this.#clearSent(ports.pending);
    if (ports.rejected && ports.rejected !== last?.rejected) this.#restore(ports.rejected);
    const { reply } = this.getState().draft;
    const isReplyGone = ports.visibleMessages.some(
      (message) => message.messageId === reply?.messageId && isRemovedCommunityMessage(message),
    );
    if (isReplyGone) this.cancelReply();
    this.#sendDelayed();
  }

  /** Nobody writes here any more. */
  close(): void {
    this.#ports = null;
  }

  readonly onChangeText = (value: string): void => {
    const { draft } = this.getState();
    const { cursor, mentions } = editMentionDraft(draft.value, value, draft.mentions);
    this.#cursor = cursor;
    this.#write(rewrite(draft, value, mentions));
    this.change({ inputSelection: undefined, mentionQuery: this.#query() });
  };

  readonly onCursor = (position: number): void => {
    const { inputSelection } = this.getState();
    if (inputSelection && inputSelection.end !== position) return;
    this.#cursor = position;
    this.change({ inputSelection: undefined, mentionQuery: this.#query() });
  };

  readonly dismissMentions = (): void => this.change({ mentionQuery: undefined });

  readonly mentionUser = (candidate: MentionCandidate): void => {
    const ports = this.#ports;
    if (!ports?.canSend || !ports.allowMentions || !candidate.userId || candidate.all) return;
    const { draft } = this.getState();
    const cursor = this.#cursor ?? draft.value.length;
    const range = this.#query() ?? { start: cursor, end: cursor };
    const next = insertDraftMention(draft.value, draft.mentions, range, candidate);
    if (!next) return;
    this.#cursor = next.cursor;
    this.#write(rewrite(draft, next.text, next.mentions));
    this.change({
      inputSelection: { start: next.cursor, end: next.cursor },
      mentionQuery: undefined,
      focusRequests: this.getState().focusRequests + 1,
    });
  };

  readonly replyTo = (message: CommunityMessage): void => {
    if (!this.#ports?.canSend || !isAnswerable(message)) return;
    const { draft, focusRequests } = this.getState();
    this.#write({ ...draft, reply: message, recovered: undefined });
    this.change({ focusRequests: focusRequests + 1 });
  };

  readonly cancelReply = (): void => {
    const { value, mentions } = this.getState().draft;
    this.#write({ value, mentions });
  };

  readonly send = async (): Promise<void> => {
    const ports = this.#ports;
    const { draft } = this.getState();
    if (!ports?.canSend || draft.value.trim() === '' || this.#submission) return;
    const submission = { draft, onChange: ports.onChange };
    this.#submission = submission;
    this.change({ error: null });
    try {
      const payload =
        draft.recovered ?? buildCommunityTextPayload(draft.value, draft.mentions, draft.reply);
      const isSent = await ports.controller.send(payload);
      const { pending } = ports.controller.snapshot();
      // Something else may be waiting, a picture for one: then this text was not taken.
      if (isSent || (pending && holds(pending, draft))) this.#clear(submission);
      else if (this.#ports && this.#ports.controller !== ports.controller) this.#delayed = draft;
    } catch (error) {
      this.change({ error: messagingErrorText(error, 'community.messages.requestFailed') });
    } finally {
      this.#submission = undefined;
      this.#sendDelayed();
    }
  };

  #sendDelayed(): void {
    if (!this.#ports?.canSend || !this.#delayed || this.#submission) return;
    const isUntouched = this.#delayed === this.getState().draft;
    this.#delayed = undefined;
    if (isUntouched) void this.send();
  }

  #query(): MentionQuery | undefined {
    const { value, mentions } = this.getState().draft;
    if (!this.#ports?.allowMentions) return undefined;
    return mentionQueryAt(value, this.#cursor ?? value.length, mentions);
  }

  /** The field empties as soon as its text is kept, and also when it was kept on an earlier visit. */
  #clearSent(pending: CommunityPendingMessage): void {
    const { draft } = this.getState();
    const untouched = draft === this.#first && { draft, onChange: this.#ports?.onChange };
    const candidate = this.#submission ?? untouched;
    if (candidate && holds(pending, candidate.draft)) this.#clear(candidate);
  }

  #clear({ draft, onChange }: Submission): void {
    if (this.getState().draft !== draft) return;
    const successor = { ...EMPTY };
    this.#cleared = { draft, onChange, successor };
    this.#cursor = undefined;
    this.change({ draft: successor, inputSelection: undefined, mentionQuery: undefined });
    onChange?.('');
  }

  /** A refused text comes back, but never over what was written since. */
  #restore({ payload }: CommunityPendingMessage): void {
    const text = sentCommunityText(payload);
    const { draft } = this.getState();
    if (text === undefined) return;
    const cleared = this.#cleared;
    if (!cleared && draft === this.#first && draft.value === '') {
      const mentions = payload.selectedDraftMentions ?? [];
      this.#write({ value: text, mentions, recovered: payload });
    } else if (cleared?.successor === draft && cleared.draft.value.trim() === text) {
      this.#write(cleared.draft);
    }
  }

  #write(draft: Draft): void {
    this.change({ draft });
    this.#ports?.onChange?.(draft.value);
  }
}

function holds({ payload }: CommunityPendingMessage, { value }: Draft): boolean {
  return sentCommunityText(payload) === value.trim();
}

/** A refused answer that came back stays one when its text changes; any other text is built anew when it is sent. */
function rewrite(draft: Draft, value: string, mentions: readonly DraftMention[]): Draft {
  const referenceMessage = draft.recovered?.content.referenceMessage;
  if (!referenceMessage) return { ...draft, value, mentions, recovered: undefined };
  const { content, ...payload } = buildCommunityTextPayload(value, mentions);
  const recovered = {
    ...payload,
    objectName: 'RC:ReferenceMsg',
    content: { ...content, referenceMessage },
  };
  return { ...draft, value, mentions, recovered };
}
