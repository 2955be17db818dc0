import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import type { RtcSource } from '@/platform/rtc/types';

/** Asks for this source only. The answer may come long after whoever asked has given up. */
export async function requireCapturePermission(
  source: RtcSource,
  requireWanted: () => void,
): Promise<void> {
  const permissions = await requestMediaCapturePermissions({
    microphone: source === 'microphone',
    camera: source === 'camera',
  });
  requireWanted();
  if (permissions[source] !== 'granted') throw new Error('RTC_CAPTURE_PERMISSION_DENIED');
}
