interface OtaDownload {
  isDownloading: boolean;
  /** Downloaded, and waiting to be applied. */
  isUpdatePending: boolean;
  /** A fraction. */
  downloadProgress?: number;
}

/** Over-the-air updates are not there yet. */
export function useOtaDownload(): OtaDownload {
  return { isDownloading: false, isUpdatePending: false };
}
