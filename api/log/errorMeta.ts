import type { ErrorMeta } from './captureError';

/** What errors may carry for their report. */
interface AnnotatedError extends Error {
  walletStep?: string;
  httpContext?: unknown;
}

/** Notes which step failed; the first note, closest to the failure, stays. */
export function annotateErrorStep(error: unknown, step: string): void {
  if (!(error instanceof Error)) return;
  const annotated: AnnotatedError = error;
  annotated.walletStep ||= step;
}

/** Adds what the error itself knows to the meta of its report. */
export function buildWalletErrorMeta(error: unknown, meta: ErrorMeta): ErrorMeta {
  if (!(error instanceof Error)) return { ...meta };
  const { walletStep, httpContext }: AnnotatedError = error;
  return {
    ...meta,
    ...(walletStep && { step: walletStep }),
    ...(httpContext !== undefined && { httpContext }),
  };
}
