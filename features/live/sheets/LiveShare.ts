/*
 * Loads the groups a live room may be shared to and sends the room as a card into one chat.
 * Sending doesn't rely on what load() found: it reads the room, and for a group the permitted
 * groups, again just before the card is built. After each of these waits it checks that the room
 * is still current and otherwise stops without a result. One instance sends successfully at most
 * once, whereas a failed attempt can be repeated.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messagingHome';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { parseLiveRoomCard } from '@/im/model/cards/liveRoomCard';
import type { listImLiveShareGroups } from '@/im/requests/live/audience';
import type { getImLiveRoomAccess } from '@/im/requests/live/rooms';
import type { NativeImState } from '@/im/session/nativeImState';
import { t } from '@/ui/i18n/t';
import { liveFailureText } from '../broadcast/liveFailure';
import type { ShareRecipient } from './shareRecipients';

interface LiveShareState {
  /** Undefined until the service has told. */
  readonly groupIds: readonly string[] | undefined;
  readonly groupError: string | null;
  readonly isBusy: boolean;
  readonly isSent: boolean;
  readonly sendError: string | null;
}

interface LiveSharePorts {
  readonly isCurrent: () => boolean;
  readonly listGroups: typeof listImLiveShareGroups;
  readonly readRoom: typeof getImLiveRoomAccess;
  readonly sendText: () => NativeImState['sendText'];
}

/** Sends a room into one chat. */
export class LiveShare extends StateHolder<LiveShareState> {
  constructor(
    private readonly roomId: string,
    private readonly ports: LiveSharePorts,
  ) {
    super({ groupIds: undefined, groupError: null, isBusy: false, isSent: false, sendError: null });
  }

  async load(): Promise<void> {
    try {
      // No answer counts as no groups, because undefined in the state means that the service
      // hasn't told yet.
      const groupIds = (await this.ports.listGroups(this.roomId)) ?? [];
      if (this.ports.isCurrent()) this.change({ groupIds, groupError: null });
    } catch (error) {
      if (!this.ports.isCurrent()) return;
      this.report(error, 'native_im_live_share_targets');
      // An empty list ends the waiting, and groupError tells this failure apart from a room that
      // simply has no groups.
      this.change({ groupIds: [], groupError: liveFailureText(error, 'social.liveShareFailed') });
    }
  }

  readonly send = async (recipient: ShareRecipient): Promise<void> => {
    const { isCurrent } = this.ports;
    const { isBusy, isSent } = this.getState();
    // Once isSent is true every later call ends here; after a failure it is still false, so
    // another try gets through.
    if (isBusy || isSent || !isCurrent()) return;
    this.change({ isBusy: true, sendError: null });
    try {
      const wasSent = await this.sendCard(recipient);
      // Three outcomes: true marks the card as sent, false shows the general failure text, and
      // undefined changes nothing because the sending was given up.
      if (isCurrent() && wasSent !== undefined) {
        this.change(wasSent ? { isSent: true } : { sendError: t('social.liveShareFailed') });
      }
    } catch (error) {
      if (isCurrent()) {
        this.report(error, 'native_im_live_share');
        this.change({ sendError: liveFailureText(error, 'social.liveShareFailed') });
      }
    }
    this.change({ isBusy: false });
  };

  /** Undefined when nobody waits for it any more. */
  private async sendCard({ kind, targetId }: ShareRecipient): Promise<boolean | undefined> {
    const { isCurrent, readRoom, listGroups, sendText } = this.ports;
    const room = await readRoom(this.roomId);
    if (!isCurrent()) return undefined;
    if (kind === 'group') {
      const groupIds = await listGroups(this.roomId);
      if (!isCurrent()) return undefined;
      // A missing list permits no group at all. Chats of another kind skip this check.
      if (!groupIds?.includes(targetId)) throw new Error('social.liveShareGroupRestriction');
    }
    const card = parseLiveRoomCard({
      roomId: room?.id,
      name: room?.name,
      mode: room?.broadcastMode,
      visibility: room?.visibility,
    });
    // Also catches a card that couldn't be parsed, since its roomId is then undefined and differs
    // from the room's; below this line card is surely there.
    if (room?.broadcastStatus === 'ended' || card?.roomId !== this.roomId) {
      throw new Error('social.liveRoomUnavailable');
    }
    const text = t('social.liveRoomCardPreview', { name: card.name });
    // The function is fetched only now, after the waits, so it is the one in force at the moment
    // of sending.
    return sendText()(kind, targetId, text, undefined, card);
  }

  private report(error: unknown, operation: string): void {
    captureError(error, { operation, roomId: this.roomId });
  }
}
