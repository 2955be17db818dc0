import type { ImAttachment, ImAttachmentKind } from '@/im/model/attachmentPolicy';

export type PickedKind = Exclude<ImAttachmentKind, 'voice'>;

export interface MediaPickerState {
  /** Something is being picked or sent. */
  readonly busy: boolean;
  readonly confirming: boolean;
  readonly error: string | null;
  /** Waits for the user's confirmation. */
  readonly selection: ImAttachment | null;
}

/** Everything that the picker of one conversation offers; nothing of it rejects. */
export interface NativeImMediaPicker extends MediaPickerState {
  /** `original` sends a picture as it is. */
  readonly pick: (kind: PickedKind, original?: boolean) => Promise<void>;
  readonly confirm: () => Promise<void>;
  /** Drops the selection, and whatever comes of a step under way. */
  readonly cancel: () => void;
  readonly setOriginal: (original: boolean) => void;
}
