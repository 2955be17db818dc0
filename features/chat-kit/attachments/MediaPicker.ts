import '@/ui/i18n/messages/chatErrors';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  ATTACHMENT_MAX_BYTES,
  attachmentPolicyError,
  type ImAttachment,
  MIB,
} from '@/im/model/attachmentPolicy';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { attachmentErrorMessageKey } from './attachmentErrorMessageKey';
import { pickAttachment } from './pickAttachment';
import { prepareChatAttachment } from './prepareChatAttachment';
import type { MediaPickerState, PickedKind } from './types';

export interface MediaPickerInput {
  /** Names the conversation. */
  readonly scope: string;
  readonly enabled: boolean;
  /** Films and documents, too. */
  readonly canPickManaged: boolean;
  /** While it holds, nothing may start. */
  readonly blocked?: boolean;
  readonly maxUploadBytes?: number;
  /** Shows a line; null clears it. */
  readonly onError: (text: string | null) => void;
  readonly onSend: (attachment: ImAttachment) => Promise<boolean>;
  readonly onSent?: () => void;
}

interface Ports extends MediaPickerInput {
  /** Still the same user in the same conversation. */
  readonly isCurrent: () => boolean;
}

const IDLE: MediaPickerState = { busy: false, confirming: false, error: null, selection: null };

/**
 * Picks one attachment, holds it until the user confirms, and sends it. One step at a time; what a step brings
 * after the conversation has changed is dropped.
 */
export class MediaPicker extends StateHolder<MediaPickerState> {
  #ports: Ports | null = null;
  /** The step under way. */
  #flight: object | null = null;
  /** One of the system's pickers is open, perhaps still for the conversation before. */
  #isPicking = false;

  constructor() {
    super(IDLE);
  }

  follow(ports: Ports): void {
    const last = this.#ports;
    this.#ports = ports;
    if (!last) return;
    const isSameChat = last.scope === ports.scope && last.isCurrent === ports.isCurrent;
    // The system's picker puts the app aside, and its lock may follow: neither ends a choice.
    const isLeft = last.enabled && !ports.enabled && this.getState().confirming;
    if (!isSameChat || isLeft) this.#reset();
  }

  close(): void {
    this.#ports = null;
    this.#reset();
  }

  readonly pick = async (kind: PickedKind, original = false): Promise<void> => {
    const ports = this.#readyPorts(kind);
    if (!ports || this.#isPicking || this.getState().selection) return;
    const flight = this.#begin({ confirming: false });
    const isCurrent = () => this.#flight === flight && ports.isCurrent();
    this.#isPicking = true;
    try {
      const picked = await pickAttachment(kind, original);
      if (!picked || !isCurrent()) return;
      const error = attachmentPolicyError(kind, picked.size, picked.duration, 'source');
      if (error) throw new Error(error);
      this.change({ selection: picked });
      this.#warnOfSize(picked);
    } catch (error) {
      captureError(error, { operation: 'native_im_media_picker' });
      if (isCurrent()) this.#tell(attachmentErrorMessageKey(error, 'social.mediaPickFailed'));
    } finally {
      this.#isPicking = false;
      this.#end(flight);
    }
  };

  readonly confirm = async (): Promise<void> => {
    const { selection } = this.getState();
    const ports = selection && this.#readyPorts(selection.kind);
    if (!ports) return;
    const flight = this.#begin({ confirming: true });
    const isCurrent = () => this.#flight === flight && ports.isCurrent();
    const { maxUploadBytes = ATTACHMENT_MAX_BYTES[selection.kind] } = ports;
    try {
      const prepared = await prepareChatAttachment(selection, isCurrent, maxUploadBytes);
      if (!isCurrent()) return;
      this.change({ selection: null });
      const isSent = await ports.onSend(prepared);
      if (!isCurrent()) return;
      if (isSent) ports.onSent?.();
      else this.#tell('social.messageSendFailed');
    } catch (error) {
      captureError(error, { operation: 'native_im_media_confirmation' });
      const key = attachmentErrorMessageKey(error, 'social.messageSendFailed');
      if (isCurrent()) this.#tell(key, `${maxUploadBytes / MIB} MiB`);
    } finally {
      this.#end(flight);
    }
  };

  readonly cancel = (): void => {
    this.#reset();
    this.#ports?.onError(null);
  };

  readonly setOriginal = (original: boolean): void => {
    const { selection } = this.getState();
    if (selection?.kind !== 'image' || !this.#readyPorts('image')) return;
    const changed = { ...selection, original };
    this.change({ selection: changed });
    this.#tell(null);
    this.#warnOfSize(changed);
  };

  /** Nothing while a step is under way, or none may begin. */
  #readyPorts(kind: ImAttachment['kind']): Ports | null {
    const ports = this.#ports;
    if (!ports?.enabled || ports.blocked || this.#flight || !ports.isCurrent()) return null;
    return kind === 'image' || ports.canPickManaged ? ports : null;
  }

  #begin(state: Pick<MediaPickerState, 'confirming'>): object {
    const flight = {};
    this.#flight = flight;
    this.change({ ...state, busy: true });
    this.#tell(null);
    return flight;
  }

  #end(flight: object): void {
    if (this.#flight !== flight) return;
    this.#flight = null;
    this.change({ busy: false, confirming: false });
  }

  #reset(): void {
    this.#flight = null;
    this.change(IDLE);
  }

  /** A picture to be sent as it is stays selected, however large: the user may have it made smaller. */
  #warnOfSize({ kind, original, size }: ImAttachment): void {
    const error = kind === 'image' && original ? attachmentPolicyError(kind, size) : undefined;
    if (error) this.#tell(error);
  }

  #tell(key: MessageKey | null, size = ''): void {
    const error = key && t(key, { size });
    this.change({ error });
    this.#ports?.onError(error);
  }
}
