/** Over-the-air updates are not there yet. */
export function useOtaUpdateApplyHandler() {
  return { isApplyingOtaUpdate: false, handleApplyOtaUpdate: () => {} };
}
