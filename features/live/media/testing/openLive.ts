/*
 * Builds a real LiveConnection and real LiveMediaSession objects over a TestRoom, so that tests
 * replace only the ports, the login and the lease. Setting login.userId changes what the
 * connection sees at its next question, and leftovers lists what hasn't been given back.
 */
import { LiveMediaSession } from '@/im/rtc/media/liveMediaSession';
import { TestRoom, USER } from '@/im/rtc/media/testing/TestRoom';
import { LiveConnection } from '../LiveConnection';

/** A phone in front of a media server; its login can be taken away. */
export function openLive(prepare: (room: TestRoom) => void = () => {}) {
  const room = new TestRoom();
  room.grantChanges = { role: 'host' };
  prepare(room);
  const login = { userId: USER as string | null };
  let leases = 0;
  const connection = new LiveConnection({
    userId: () => login.userId,
    captureIdentity: () => () => true,
    acquireLease: () => {
      // One lease at a time, as a second request gets null until the first is released.
      if (leases > 0) return null;
      leases += 1;
      let isHeld = true;
      return {
        ready: async () => {},
        release: () => {
          // Releasing twice lowers the count once, so it can't fall below zero.
          if (isHeld) leases -= 1;
          isHeld = false;
        },
      };
    },
    createSession: (userId, isCurrent, onState) =>
      new LiveMediaSession(userId, isCurrent, onState, room.ports),
  });
  const leftovers = () => [...room.leftovers(), ...Array(leases).fill('lease')];
  return { room, connection, login, leftovers };
}

export type TestLive = ReturnType<typeof openLive>;

/** Lets fake time pass, and all that comes of it. */
export const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

export async function during<Result>(work: Promise<Result>, milliseconds = 0): Promise<Result> {
  // Work and clock run side by side: awaiting work that waits for a fake timer would otherwise
  // never end.
  const [result] = await Promise.all([work, pass(milliseconds)]);
  return result;
}
