/*
 * Lists who is present in a live room and invites them to the microphone one by one. Opening
 * clears the marks of earlier invitations and reads the presence through loadLatest; an invitation
 * runs through changeUser and, once the request has succeeded, adds the person to invitedIds. Both
 * paths write into one state that a view reads, and the openings counter ties each invitation to
 * the opening it began in.
 */
import '@/ui/i18n/messages/liveBroadcast';
import type { inviteImLiveMic } from '@/im/requests/live/microphones';
import type { getImLivePresence } from '@/im/requests/live/rooms';
import { IDLE_WORK, SheetWork, type SheetWorkState } from './SheetWork';
import { textsIn } from './textsIn';

interface LiveInvitationsState extends SheetWorkState {
  readonly presentIds: readonly string[];
  readonly invitedIds: readonly string[];
}

interface LiveInvitationsPorts {
  readonly isCurrent: () => boolean;
  readonly readPresence: typeof getImLivePresence;
  readonly invite: typeof inviteImLiveMic;
}

/** Asks people of the audience to the microphone, each once for each opening. */
export class LiveInvitations extends SheetWork<LiveInvitationsState> {
  /** Counts openings and closings: an invitation of an earlier one marks nobody. */
  private openings = 0;

  constructor(
    private readonly roomId: string,
    private readonly ownUserId: string,
    private readonly ports: LiveInvitationsPorts,
  ) {
    super({ ...IDLE_WORK, presentIds: [], invitedIds: [] }, ports.isCurrent);
  }

  open(): void {
    this.openings += 1;
    this.change({ invitedIds: [] });
    void this.loadLatest(async () => {
      const { activeUserIds } = await this.ports.readPresence(this.roomId);
      return { presentIds: textsIn(activeUserIds).filter((userId) => userId !== this.ownUserId) };
    });
  }

  close(): void {
    // Raised on closing as well, so a request still under way finds another number and adds no
    // mark.
    this.openings += 1;
    this.drop();
  }

  readonly invite = async (userId: string): Promise<void> => {
    if (this.getState().invitedIds.includes(userId)) return;
    // Taken before the request: if it is 3 here and the sheet closes meanwhile, the count is 4
    // after the await and the answer marks nobody.
    const { openings } = this;
    await this.changeUser(userId, 'social.liveMicInviteFailed', async () => {
      await this.ports.invite(this.roomId, userId);
      if (openings !== this.openings || !this.isCurrent()) return;
      // Reads the list anew after the await, so marks set in the meantime are kept.
      this.change({ invitedIds: [...this.getState().invitedIds, userId] });
    });
  };
}
