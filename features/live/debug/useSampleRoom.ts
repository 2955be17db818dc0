/*
 * Holds the state of a simulated live room and derives from it the values that the live screens
 * work with. The state is small: the people, two seat counts, a status, a viewpoint, a few flags
 * and the comments. On each render the seats are worked out from the people and the counts, and
 * peers, hosts, media state and one's own controls follow from the seats. The returned functions
 * change only the state, so these views cannot drift apart.
 */
import { useState } from 'react';
import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import {
  LIVE_GUEST_SEAT_LIMIT,
  LIVE_PRESENTER_LIMIT,
  LIVE_VIDEO_TRACK_LIMIT,
} from '@/im/rtc/media/liveLimits';
import { clock } from '@/platform/clock/clock';
import type { NativeLivePeer } from '../media/nativeLivePeer';
import type { LiveSeat } from '../stage/liveSeat';
import {
  adjustCameras,
  CREATOR_ID,
  SAMPLE_PEOPLE,
  type SamplePerson,
  simulatedSeats,
} from './samplePeople';
import {
  SAMPLE_COMMENT,
  SAMPLE_REQUEST,
  SAMPLE_ROOM,
  type SampleStatusId,
  STATUSES,
  VIEWPOINTS,
  type Viewpoint,
} from './sampleRoom';

/**
 * Taken from what the hook returns, so a new field there reaches the panels without a second
 * declaration.
 */
export type SampleRoom = ReturnType<typeof useSampleRoom>;

/**
 * Covers the unseated people as well, so the sender of the microphone request can be found before
 * getting a seat.
 */
const PROFILES = new Map(SAMPLE_PEOPLE.map(({ profile }) => [profile.userId, profile]));

/** A room out of nothing but sample people: no broadcast, camera or microphone is behind it. */
export function useSampleRoom() {
  const [people, setPeople] = useState(SAMPLE_PEOPLE);
  const [presenters, setPresenters] = useState(1);
  const [guests, setGuests] = useState(2);
  const [statusId, setStatusId] = useState<SampleStatusId>('live');
  const [viewpoint, setViewpoint] = useState<Viewpoint>(VIEWPOINTS[0]);
  const [isGuest, setGuest] = useState(false);
  const [isPreviewing, setPreviewing] = useState(false);
  const [isHandled, setHandled] = useState(false);
  const [draft, setDraft] = useState('');
  const [comments, setComments] = useState([SAMPLE_COMMENT]);

  const { mode, canHost } = viewpoint;
  const isVideo = mode === 'video';
  // Not kept as state. Someone who loses a seat stays in people, microphone setting included, and
  // has it again when the count goes back up.
  const seated = simulatedSeats(people, presenters, guests);
  const cameras = seated.filter(({ camera }) => camera).length;
  // There cannot be more cameras than seats: three people give a cap of 3, twelve give 8.
  const cameraCap = Math.min(LIVE_VIDEO_TRACK_LIMIT, seated.length);
  // Present at all times, because the presenter count never falls below one.
  const host = seated[0];
  // The viewer plays the first seated guest. This is undefined when the viewpoint hosts or no
  // guest sits, even if the flag is still set.
  const guest = !canHost && isGuest ? seated.find(({ presenter }) => !presenter) : undefined;
  const own = canHost ? host : guest;
  // The label is for the settings panel only; the other fields form the status passed on.
  const { label: _, ...status } = STATUSES[statusId];
  // Goes by the id, because joining has the broadcast status live as well and must not count as on
  // air.
  const isOnAir = statusId === 'live';

  const edit = (userId: string, changes: Partial<SamplePerson>) =>
    setPeople((held) =>
      held.map((one) => (one.profile.userId === userId ? { ...one, ...changes } : one)),
    );
  const role = canHost ? '主持人' : guest ? '连麦者' : '观众';
  return {
    people: PROFILES,
    viewpoint,
    status,
    statusId,
    setStatusId,
    mode,
    canHost,
    isVideo,
    presenters,
    guests,
    cameras,
    cameraCap,
    seated,
    guest,
    own,
    isPreviewing: isPreviewing && isVideo && canHost,
    draft,
    setDraft,
    comments,
    room: {
      ...SAMPLE_ROOM,
      name: `${isVideo ? '视频直播' : '语音直播'} · ${role}调试`,
      broadcastMode: mode,
      broadcastStatus: status.broadcastStatus,
      canHost,
      canManage: canHost,
      canClose: canHost,
    },
    seats: seated.map(
      (person, index): LiveSeat => ({
        userId: person.profile.userId,
        role: index === 0 ? 'host' : 'cohost',
        profile: person.profile,
        online: true,
        isPresenter: person.presenter,
        muted: person.mic === 'muted',
        speaking: person.mic === 'speaking',
      }),
    ),
    peers: seated.slice(1).map(({ profile, mic, camera }): NativeLivePeer => {
      // Off the air the pictures go but the audio flag stays, as it follows the microphone alone.
      const video = isVideo && camera && isOnAir;
      const { userId } = profile;
      return { userId, audio: mic !== 'muted', video, videoSubscribed: video };
    }),
    hosts: seated.slice(1).map(
      ({ profile, presenter, mic }): ImLiveRoomHost => ({
        userId: profile.userId,
        role: 'cohost',
        isPresenter: presenter,
        microphoneMuted: mic === 'muted',
        canChangeMicrophone: true,
        canDisconnect: undefined,
      }),
    ),
    mediaState: {
      mode,
      published: isOnAir,
      subscribed: isVideo && host?.camera === true && isOnAir,
      remoteCameraEnabled: isVideo && host?.camera === true,
    },
    requests: !isHandled && guests === 2 && isOnAir ? [SAMPLE_REQUEST] : [],
    microphoneEnabled: own !== undefined && own.mic !== 'muted',
    cameraEnabled: isVideo && own?.camera === true,
    edit,
    choose: (next: Viewpoint) => {
      // The seats, the status and the comments outlast a change of viewpoint; only the preview
      // ends.
      setViewpoint(next);
      setPreviewing(false);
    },
    stepPresenters: (step: number) =>
      setPresenters(Math.min(LIVE_PRESENTER_LIMIT, Math.max(1, presenters + step))),
    stepGuests: (step: number) =>
      setGuests(Math.min(LIVE_GUEST_SEAT_LIMIT, Math.max(0, guests + step))),
    stepCameras: (step: 1 | -1) =>
      setPeople((held) => adjustCameras(held, simulatedSeats(held, presenters, guests), step)),
    toggleGuest: () => {
      // Joining needs a guest seat, so zero guests become one while two remain two. The test is on
      // the derived guest: if the flag is set but the seat is gone, a press joins again.
      if (!guest) setGuests(Math.max(1, guests));
      setGuest(!guest);
    },
    toggleMicrophone: () => {
      // An open and a speaking microphone are both muted, and unmuting leads to open, never
      // straight to speaking.
      if (own) edit(own.profile.userId, { mic: own.mic === 'muted' ? 'open' : 'muted' });
    },
    toggleCamera: () => {
      // Switching off is always possible, switching on only below the cap.
      if (own && (own.camera || cameras < cameraCap)) {
        edit(own.profile.userId, { camera: !own.camera });
      }
    },
    startPreview: () => {
      // The preview opens even when the cap leaves no room for the host's camera.
      if (host && !host.camera && cameras < cameraCap) edit(CREATOR_ID, { camera: true });
      setPreviewing(true);
    },
    cancelPreview: () => setPreviewing(false),
    start: () => {
      setPreviewing(false);
      setStatusId('live');
    },
    review: (action: 'approve' | 'reject') => {
      // Never reset, so the request does not come back when the count returns to two.
      setHandled(true);
      if (action === 'approve') setGuests(3);
    },
    send: () => {
      const text = draft.trim();
      if (!text) return;
      // The list starts with one comment and only grows, so the ids run sample-1, sample-2 and so
      // on without repeats.
      const id = `sample-${comments.length}`;
      const sentAt = clock.now();
      setComments([...comments, { id, senderUserId: CREATOR_ID, text, robot: false, sentAt }]);
      setDraft('');
    },
  };
}
