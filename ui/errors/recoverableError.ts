const RECOVERABLE_ERROR_CODES = [
  'APP-PAGE-001',
  'APP-ROOT-001',
  'APP-MEDIA-001',
  'APP-VOICE-001',
  'APP-CAMERA-001',
  'APP-CALL-001',
  'APP-STARTUP-001',
] as const;

export type RecoverableErrorCode = (typeof RECOVERABLE_ERROR_CODES)[number];

/** A failure that the app survives, as the user sees and quotes it. */
export interface RecoverableFailure {
  readonly code: RecoverableErrorCode;
  readonly reference: string;
  /** ISO 8601, UTC. */
  readonly occurredAt: string;
}

export function isRecoverableErrorCode(value: unknown): value is RecoverableErrorCode {
  return RECOVERABLE_ERROR_CODES.some((code) => code === value);
}
