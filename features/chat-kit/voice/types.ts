import type { ImAttachment } from '@/im/model/attachmentPolicy';

/** The recorder of one conversation; nothing of it rejects. */
export interface NativeImVoiceRecorder {
  readonly recording: boolean;
  readonly preparing: boolean;
  /** It is about to record, about to stop, or sends. */
  readonly busy: boolean;
  /** The finished recording, until it is sent or discarded. */
  readonly preview: ImAttachment | null;
  readonly sendingPreview: boolean;
  /** Of the preview, else of what is being recorded. */
  readonly durationSeconds: number;
  /** Starts and stops; while a preview waits it does nothing. */
  readonly toggle: () => Promise<void>;
  readonly cancel: () => Promise<void>;
  readonly discardPreview: () => Promise<void>;
  readonly sendPreview: () => Promise<void>;
}

export interface VoiceRecorderInput {
  /** Names the conversation. */
  readonly scope: string;
  readonly enabled: boolean;
  readonly onSend: (attachment: ImAttachment) => Promise<boolean>;
  /** Shows a line; null clears it. */
  readonly onError: (text: string | null) => void;
}

export interface VoiceRecorderState {
  readonly phase: 'idle' | 'preparing' | 'recording' | 'stopping';
  /** Of what is being recorded. */
  readonly seconds: number;
  readonly preview: ImAttachment | null;
  readonly sendingPreview: boolean;
}
