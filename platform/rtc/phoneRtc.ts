import {
  MediaStream,
  MediaStreamTrack,
  mediaDevices,
  RTCPeerConnection,
  registerGlobals,
} from 'react-native-webrtc';
import type { RtcStream } from './types';

interface Constraints {
  readonly audio?: boolean | object;
  readonly video?: object;
}
type Configuration = ConstructorParameters<typeof RTCPeerConnection>[0];

/** The media kit changes ICE servers by way of the configuration, which the phone's connection doesn't tell. */
class ConfiguredPeerConnection extends RTCPeerConnection {
  constructor(private readonly configuration: Configuration = {}) {
    super(configuration);
  }

  getConfiguration(): Configuration {
    return { ...this.configuration };
  }
}

/** The media kit looks for WebRTC where browsers have it. */
export function installWebRtc(): void {
  registerGlobals();
  Object.assign(globalThis, { RTCPeerConnection: ConfiguredPeerConnection });
}

export async function capture(constraints: Constraints): Promise<RtcStream> {
  return toRtcStream(await mediaDevices.getUserMedia(constraints));
}

/** Phones play the sound of a received track by themselves. */
export function openTrack(track: unknown): RtcStream {
  if (!(track instanceof MediaStreamTrack)) throw new Error('RTC_NATIVE_TRACK_REQUIRED');
  return toRtcStream(new MediaStream([track]));
}

function toRtcStream(stream: MediaStream): RtcStream {
  const [track] = stream.getTracks();
  if (!track) {
    stream.release();
    throw new Error('RTC_NATIVE_TRACK_REQUIRED');
  }
  let isReleased = false;
  return {
    url: stream.toURL(),
    track,
    release: () => {
      if (!isReleased) stream.release();
      isReleased = true;
    },
  };
}
