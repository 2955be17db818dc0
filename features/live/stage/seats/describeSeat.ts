/*
 * Reduces a seat to the microphone state, role and status word to show for it. The microphone
 * state is itself a message key, so it can serve directly as the status of an online seat; offline
 * wins over it.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { LiveSeat } from '../liveSeat';
import { type LiveMicState, liveSeatMicState } from '../seatState';

export interface SeatLook {
  readonly mic: LiveMicState | undefined;
  readonly role: MessageKey;
  /** Beside the role; an open microphone needs no word. */
  readonly status: MessageKey | undefined;
}

export function describeSeat(seat: LiveSeat, isLive: boolean): SeatLook {
  const mic = liveSeatMicState(seat, isLive);
  // Matters only for people other than the host, who is called creator whatever isPresenter says.
  const others = seat.isPresenter ? 'social.liveHostRole' : 'social.liveCohostRole';
  return {
    mic,
    role: seat.role === 'host' ? 'social.liveCreatorRole' : others,
    status: seat.online ? mic : 'social.liveSeatOffline',
  };
}
