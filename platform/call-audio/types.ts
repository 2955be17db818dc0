/** The phone's own device names; an empty one changes nothing and asks how things are. */
export type CallAudioDevice = 'SPEAKER_PHONE' | 'EARPIECE' | 'BLUETOOTH' | 'WIRED_HEADSET' | '';

/** Puts the phone into call audio, and says where the sound of a call goes. */
export interface CallAudio {
  /** "video" prefers the loudspeaker to the earpiece. Once it is started, it only takes the sound back. */
  start(media: 'audio' | 'video'): void;
  stop(): void;
  /** Forgets what the user chose. */
  routeAutomatically(): void;
  /** Gives the devices as they are then; comes from outside. */
  chooseRoute(device: CallAudioDevice): Promise<unknown>;
  /** Tells the same as `chooseRoute`. Gives a function that ends the subscription. */
  onRouteChange(listener: (state: unknown) => void): () => void;
  /** The phone's own ringtone, with vibration as the phone is set. */
  startRingtone(seconds: number): void;
  stopRingtone(): void;
}
