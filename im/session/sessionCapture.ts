import { FIXED_ERROR_TEXTS } from '../model/fixedErrorTexts';
import type { NativeImSessionPayload } from '../requests/bootstrap';

interface Reference<T> {
  current: T;
}

/** Who messages now. The record stays the same, and its references are read when they are needed. */
export interface NativeImSessionRefs {
  /** Null while no session is up. */
  readonly payloadRef: Reference<NativeImSessionPayload | null>;
  /** Counts the accounts and sessions since the start. */
  readonly generationRef: Reference<number>;
}

/** The session in which some work began. */
export interface NativeImSessionCapture {
  readonly generation: number;
  readonly userId: string;
}

export function captureNativeImSession({
  payloadRef,
  generationRef,
}: NativeImSessionRefs): NativeImSessionCapture | null {
  const payload = payloadRef.current;
  return payload && { generation: generationRef.current, userId: payload.userId };
}

/** Work asks this after each wait, and drops its result when the answer is no. */
export function isNativeImSessionCurrent(
  { payloadRef, generationRef }: NativeImSessionRefs,
  capture: NativeImSessionCapture | null | undefined,
): boolean {
  return (
    capture?.generation === generationRef.current && capture.userId === payloadRef.current?.userId
  );
}

export function nativeImSessionChanged(): Error {
  return new Error(FIXED_ERROR_TEXTS.sessionChanged);
}

export function requireNativeImSession(
  refs: NativeImSessionRefs,
  capture: NativeImSessionCapture | null | undefined,
): void {
  if (!isNativeImSessionCurrent(refs, capture)) throw nativeImSessionChanged();
}
