/*
 * Shows the call screen in the gallery without a real call. A table of ready-made call states is
 * built once when the module loads; the route or the chooser picks a name, and the overlay draws
 * the state behind it. The callbacks do nothing, except that hanging up goes back to "none".
 */
import { useState } from 'react';
import type { MediaSession } from '@/im/rtc/media/mediaSession';
import { Choice } from '@/ui/gallery/Choice';
import { useRouteText } from '@/ui/navigation/useRouteText';
import type { NativeImActiveCall, NativeImCallState } from './call/callState';
import { NativeImCallOverlay } from './screen/NativeImCallOverlay';

const OTHER = 'sample-other';
/**
 * The overlay gets this id as the current user, so samples asked by `OWN` show the user's own
 * request, and those by `OTHER` the one to be decided.
 */
const OWN = 'sample-own';
const RECONNECTING = 'The connection is being restored…';

/** What the screen asks of a room. */
const SAMPLE_ROOM = { peers: () => [], subscribe: () => () => {} } as Partial<MediaSession>;

/**
 * `sample` is hoisted, but the constants it reads are not: the ids and the room must stay above
 * this table, which calls it while the module loads. The keys serve as labels in the chooser and
 * as values of the route's `call`.
 */
const SAMPLES = {
  none: null,
  incoming: sample({ stage: 'incoming' }),
  'incoming video': sample({ stage: 'incoming', mediaType: 'video' }),
  calling: sample({ stage: 'calling' }),
  connecting: sample({ stage: 'connecting' }),
  connected: sample({ stage: 'connected' }),
  'asked for video': sample({ stage: 'connected', askedBy: OWN }),
  'wished for video': sample({ stage: 'connected', askedBy: OTHER }),
  reconnecting: { ...sample({ stage: 'connected' }), error: RECONNECTING },
  video: sample({ stage: 'connected', mediaType: 'video', hasPicture: true }),
  'video reconnecting': {
    ...sample({ stage: 'connected', mediaType: 'video', hasPicture: true }),
    error: RECONNECTING,
  },
  'camera off': sample({ stage: 'connected', mediaType: 'video' }),
} satisfies Record<string, NativeImCallState | null>;

/**
 * `satisfies` checks the table without widening it, so this is the union of the exact keys.
 */
type SampleName = keyof typeof SAMPLES;
const NAMES = Object.keys(SAMPLES) as SampleName[];

/** "/gallery?show=calls&call=incoming" opens one stage of the call screen; hanging up closes it. */
export function CallSamples() {
  const asked = useRouteText('call');
  // A missing or unknown name falls back to "none", whose state is null and draws no overlay. The
  // route is read for the first render only; afterwards the chooser decides.
  const [name, setName] = useState(NAMES.find((known) => known === asked) ?? 'none');
  const call = SAMPLES[name];
  const nothing = () => {};
  const settled = async () => {};
  return (
    <>
      <Choice values={NAMES} value={name} onChange={setName} />
      {call ? (
        <NativeImCallOverlay
          call={call}
          currentUserId={OWN}
          backgroundSessionId={null}
          other={{ name: 'Ann with a rather long name' }}
          onAccept={settled}
          onHangup={async () => setName('none')}
          onToggleMicrophone={nothing}
          onToggleCamera={nothing}
          onSwitchCamera={nothing}
          onTogglePlaybackMute={nothing}
          onSelectAudioOutput={settled}
          onRefreshAudioOutputs={settled}
          onRequestVideoUpgrade={nothing}
          onDecideVideoUpgrade={nothing}
          onToggleVideoUpgradeCamera={nothing}
        />
      ) : null}
    </>
  );
}

interface SampleOptions {
  stage: NativeImActiveCall['stage'];
  mediaType?: 'audio' | 'video';
  askedBy?: string;
  hasPicture?: boolean;
}

/**
 * Fills in a whole call state from a few options, with audio and no picture as defaults. Only a
 * connected call gets a room. `hasPicture` stands for both cameras: "video" has them on, while
 * "camera off", connected with video but no picture, comes out with `remoteCameraOff` true.
 * "incoming video" doesn't, as its stage isn't connected.
 */
function sample(options: SampleOptions): NativeImCallState {
  const { stage, mediaType = 'audio', askedBy, hasPicture = false } = options;
  return {
    active: {
      reservation: {
        reservationId: 'sample',
        callerUserId: OWN,
        calleeUserId: OTHER,
        mediaType,
        status: 'connected',
        videoUpgradeRequestedBy: askedBy,
      },
      session: { callId: `sample-${stage}-${mediaType}` },
      otherUserId: OTHER,
      mediaType,
      stage,
      imSession: { generation: 0, userId: OWN },
    },
    room: stage === 'connected' ? (SAMPLE_ROOM as MediaSession) : null,
    error: null,
    microphoneEnabled: true,
    cameraEnabled: hasPicture,
    audioOutput: 'default',
    audioOutputs: ['default', 'speaker', 'earpiece', 'bluetooth', 'headset'],
    playbackMuted: false,
    cameraFacing: 'front',
    remoteVideoAvailable: hasPicture,
    isOtherGone: false,
    remoteCameraOff: stage === 'connected' && mediaType === 'video' && !hasPicture,
    videoUpgradeCameraEnabled: true,
  };
}
