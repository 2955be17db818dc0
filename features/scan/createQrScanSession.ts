interface ScannedCode {
  type: string;
  data: unknown;
}

/** Gives whether the text was of use. */
type ScanHandler = (text: string) => boolean;

/**
 * The camera reports a code with every frame that shows it: a session hands each text on once at a
 * time, and none after one that was of use.
 */
export function createQrScanSession(isActive: () => boolean) {
  let isBusy = false;
  return {
    scan: ({ type, data }: ScannedCode, handle: ScanHandler): boolean => {
      if (isBusy || !isActive() || type !== 'qr' || typeof data !== 'string') return false;
      const text = data.trim();
      if (!text) return false;
      isBusy = true;
      try {
        isBusy = handle(text);
      } catch (error) {
        isBusy = false;
        throw error;
      }
      return isBusy;
    },
  };
}
