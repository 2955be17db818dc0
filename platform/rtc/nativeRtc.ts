import { NativeModules } from 'react-native';

/** Whether this build can carry sound and pictures of calls and live rooms. */
export function hasNativeRtc(): boolean {
  return Boolean(NativeModules.WebRTCModule);
}

export function requireNativeRtc(): void {
  if (!hasNativeRtc()) throw new Error('NATIVE_RTC_UNAVAILABLE');
}
