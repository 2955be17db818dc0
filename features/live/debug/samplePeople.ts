/*
 * Builds the fixed cast of the sample room and works out who sits and whose camera shows. The
 * people form one list with the presenters' places first and the guests' after them;
 * simulatedSeats takes the front of each part and applies the camera cap. adjustCameras goes the
 * other way: it reads those seats and writes one change back into the full list. Nothing is
 * changed in place, so an untouched person stays the same object.
 */
import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import {
  LIVE_INDEPENDENT_SEAT_LIMIT,
  LIVE_PRESENTER_LIMIT,
  LIVE_VIDEO_TRACK_LIMIT,
} from '@/im/rtc/media/liveLimits';

export type SampleMic = 'muted' | 'open' | 'speaking';

export interface SamplePerson {
  readonly profile: NativeImProfile & { readonly name: string };
  readonly presenter: boolean;
  readonly camera: boolean;
  readonly mic: SampleMic;
}

export const CREATOR_ID = 'layout-host';
const CREATOR_NAME = '曦';
const GUEST_NAMES = ['小满', '阿远', '子墨', '晚星', '木木', '清和', '南枝'];
/**
 * Positions in the full list whose cameras start switched on. This and the names must stand above
 * SAMPLE_PEOPLE, which reads them while the module loads.
 */
const WITH_CAMERA = [2, 4, 6, 8, 9, 10, 11, 12];

/** Everybody who can sit in the sample room: first its presenters, then its guests. */
export const SAMPLE_PEOPLE: readonly SamplePerson[] = Array.from(
  { length: LIVE_INDEPENDENT_SEAT_LIMIT },
  (_, position) => {
    const userId = position === 0 ? CREATOR_ID : `layout-seat-${position}`;
    // The microphones alternate, except that the third guest starts out speaking.
    const silence = position % 2 === 1 ? 'open' : 'muted';
    return {
      profile: {
        userId,
        name: nameAt(position),
        address: '',
        aLevel: null,
        personalHashrate: '0',
      },
      presenter: position < LIVE_PRESENTER_LIMIT,
      camera: WITH_CAMERA.includes(position),
      mic: position === LIVE_PRESENTER_LIMIT + 2 ? 'speaking' : silence,
    };
  },
);

/**
 * Guests beyond the seven names are numbered from one: guest index 7 becomes 嘉宾8.
 */
function nameAt(position: number): string {
  if (position === 0) return CREATOR_NAME;
  if (position < LIVE_PRESENTER_LIMIT) return `主持${position + 1}`;
  const guest = position - LIVE_PRESENTER_LIMIT;
  return GUEST_NAMES[guest] ?? `嘉宾${guest + 1}`;
}

/** Those who sit; from the ninth camera on the seats show none. */
export function simulatedSeats(
  people: readonly SamplePerson[],
  presenters: number,
  guests: number,
): readonly SamplePerson[] {
  // Guests start at the presenter limit however few presenters sit, so a place in the seats is not
  // a place in the list. With one presenter and two guests, the seats are people 0, limit and
  // limit + 1. More presenters than the limit would seat the first guests twice.
  const seated = [
    ...people.slice(0, presenters),
    ...people.slice(LIVE_PRESENTER_LIMIT, LIVE_PRESENTER_LIMIT + guests),
  ];
  let cameras = 0;
  return seated.map((person) => {
    // Hidden cameras are counted too, so the ninth and all later ones exceed the cap of eight.
    // They are hidden on copies, and the people keep their own setting.
    if (person.camera) cameras += 1;
    return person.camera && cameras > LIVE_VIDEO_TRACK_LIMIT
      ? { ...person, camera: false }
      : person;
  });
}

/** One camera more or less, and all others as the seats show them. */
export function adjustCameras(
  people: readonly SamplePerson[],
  seats: readonly SamplePerson[],
  direction: 1 | -1,
): readonly SamplePerson[] {
  const isFull = seats.filter(({ camera }) => camera).length >= LIVE_VIDEO_TRACK_LIMIT;
  const changed =
    direction > 0 ? seats.find(({ camera }) => !camera) : seats.findLast(({ camera }) => camera);
  // Handing back the same array makes React see no change of state.
  if (!changed || (direction > 0 && isFull)) return people;
  return people.map((person) => {
    const seat = seats.find(({ profile }) => profile.userId === person.profile.userId);
    if (!seat) return person;
    // Other seats take over what they show. With nine cameras on and the ninth hidden, switching
    // off the eighth would otherwise reveal the ninth and leave the count at eight; this way it
    // drops to seven.
    const camera = seat === changed ? direction > 0 : seat.camera;
    return camera === person.camera ? person : { ...person, camera };
  });
}
