import { callTones } from '@/platform/call-audio/callTones';

interface ToneAddresses {
  readonly ringback: string;
  readonly ringtone: string;
}

let loading: Promise<ToneAddresses> | null = null;

/** Has the sounds of a call at hand; a failure is forgotten, so that the next call tries anew. */
export function preloadNativeImCallTone(): Promise<ToneAddresses> {
  loading ??= load().catch((error) => {
    loading = null;
    throw error;
  });
  return loading;
}

async function load(): Promise<ToneAddresses> {
  const [ringback, ringtone] = await Promise.all([
    callTones.load(require('@/assets/audio/call-ringback.wav')),
    callTones.load(require('@/assets/audio/call-ringtone.wav')),
  ]);
  return { ringback, ringtone };
}
