import { devLog } from '@/api/log/developmentLog';

type Details = Readonly<Record<string, string | number | boolean | undefined>>;

/** The steps of a live room, for whoever looks for a fault. */
export function logNativeLiveDebug(event: string, details: Details): void {
  devLog(`live ${event}`, details);
}

/** Never the message of an answer: it may carry what people wrote. */
export function nativeLiveErrorDetails(error: unknown): Details {
  return error instanceof Error
    ? { errorName: error.name, errorCode: 'code' in error ? String(error.code) : undefined }
    : { errorName: typeof error };
}
