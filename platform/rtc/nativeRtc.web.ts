/** Every browser can carry sound and pictures. */
export function hasNativeRtc(): boolean {
  return true;
}

export function requireNativeRtc(): void {}
