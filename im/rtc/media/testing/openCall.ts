import { MediasoupSession } from '../mediasoupSession';
import { TestRoom, USER } from './TestRoom';

const CALL = { reservationId: 'r1' };
const FRIEND = { identity: 'u2', role: 'participant', mirrored: false };
export const FRIEND_CAMERA = { id: 'p1', identity: 'u2', source: 'camera', kind: 'video' };
export const FRIEND_VOICE = { id: 'p2', identity: 'u2', source: 'microphone', kind: 'audio' };

const open: MediasoupSession[] = [];

export type TestCall = ReturnType<typeof openCall>;

/** A session in a room with a friend, who sends sound and pictures. */
export function openCall() {
  const room = new TestRoom();
  room.participants = [FRIEND];
  room.producers = [FRIEND_CAMERA, FRIEND_VOICE];
  const states: string[] = [];
  const owner = { isCurrent: true };
  const session = new MediasoupSession(
    USER,
    () => owner.isCurrent,
    (state) => states.push(state),
    room.ports,
  );
  open.push(session);
  return { room, session, states, owner };
}

/** Lets fake time pass, and all that comes of it. */
export const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

/** Joins and sends both, as a call does it: whoever fails gives up. */
export async function talk({ session }: TestCall): Promise<void> {
  try {
    await session.connect(CALL);
    await session.publish({ microphone: true, camera: true, facing: 'front' });
  } catch {
    await session.disconnect();
  }
}

export async function openTalk(prepare: (room: TestRoom) => void = () => {}): Promise<TestCall> {
  const call = openCall();
  prepare(call.room);
  await Promise.all([talk(call), pass()]);
  return call;
}

export async function hangUp(session: MediasoupSession): Promise<void> {
  await Promise.all([session.disconnect(), pass()]);
}

export async function hangUpAll(): Promise<void> {
  for (const session of open.splice(0)) await hangUp(session);
}

/** Whoever has waited goes on some moments after the wait has ended: a fault may fall there, too. */
export const momentsOf = (steps: readonly string[]) =>
  steps.flatMap((name, step) => [0, 2, 4, 6, 8].map((ticks) => ({ name, step, ticks })));

export async function passTicks(count: number): Promise<void> {
  for (let tick = 0; tick < count; tick += 1) await null;
}

export const leftoversOf = ({ room }: TestCall): string[] => [
  ...room.leftovers(),
  ...Array(jest.getTimerCount()).fill('timer'),
];
