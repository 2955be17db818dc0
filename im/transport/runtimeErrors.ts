import '@/ui/i18n/messages/messageConnection';
import { t } from '@/ui/i18n/t';

/** "sdk": refused with a code; "timeout": not answered in time; "connection": there is no connection. */
export type NativeImRuntimeErrorKind = 'sdk' | 'timeout' | 'connection';

/** Codes that the messaging service gives when the connection is gone. */
const CONNECTION_CODES: readonly (number | undefined)[] = [30001, 30002];

export class NativeImRuntimeError extends Error {
  override readonly name = 'NativeImRuntimeError';

  constructor(
    message: string,
    readonly kind: NativeImRuntimeErrorKind,
    readonly code?: number,
  ) {
    super(message);
  }
}

export function connectionUnavailableError(): NativeImRuntimeError {
  return new NativeImRuntimeError(t('social.messageConnectionUnavailable'), 'connection');
}

/** Whether to connect again instead of reporting the failure. */
export function isImConnectionError(failure: unknown): boolean {
  return (
    failure instanceof NativeImRuntimeError &&
    (failure.kind === 'connection' || CONNECTION_CODES.includes(failure.code))
  );
}
