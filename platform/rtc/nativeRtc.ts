/** Whether this phone can carry sound and pictures of calls and live rooms. The app has no module for it yet. */
export function hasNativeRtc(): boolean {
  return false;
}

export function requireNativeRtc(): void {
  if (!hasNativeRtc()) throw new Error('NATIVE_RTC_UNAVAILABLE');
}
