export type ErrorMeta = Readonly<Record<string, unknown>>;

/** The one entry point for error reports. No report service is connected yet, so it keeps quiet. */
export function captureError(_error: unknown, _meta: ErrorMeta): void {}
