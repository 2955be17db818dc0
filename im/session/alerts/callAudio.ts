let isActive = () => false;

/** For the calls, which lie above this floor. */
export function setNativeImCallAudio(isCallAudioActive: () => boolean): void {
  isActive = isCallAudioActive;
}

/** Whether the user is listening to a call, so that nothing else may sound. */
export function isNativeImCallAudioActive(): boolean {
  return isActive();
}
