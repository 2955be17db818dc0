import type { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';

type Refusal = 'social.liveMicPermission' | 'social.liveCapturePermission';

/** Asks for the phone's leave to use what is wanted, and fails with the refusal's text without it. */
export async function requireCapture(
  ask: typeof requestMediaCapturePermissions,
  wanted: { readonly microphone: boolean; readonly camera: boolean },
  refusal: Refusal,
): Promise<void> {
  const answer = await ask(wanted);
  const lacksMicrophone = wanted.microphone && answer.microphone !== 'granted';
  const lacksCamera = wanted.camera && answer.camera !== 'granted';
  if (lacksMicrophone || lacksCamera) throw new Error(refusal);
}
