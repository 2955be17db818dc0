import { createBridgeError } from '../scripts/bridgeError';

export const USER_REFUSED = 4001;

export function invalidParams(reason: string): Error {
  return createBridgeError(reason, -32602);
}

const MAX_SHOWN_LENGTH = 50_000;
const MAX_SHOWN_FIELDS = 1000;

/** Nobody can check more than this before signing, and the screen would stand still over it. */
export function requireShowable(text: string, fields: readonly unknown[] = []): void {
  if (text.length > MAX_SHOWN_LENGTH || fields.length > MAX_SHOWN_FIELDS) {
    throw invalidParams('The message is too long to be shown');
  }
}

export function accountMismatch(): Error {
  return createBridgeError('Requested account does not match', 4100);
}

export function noAccount(): Error {
  return createBridgeError('No compatible account is available', 4100);
}

/** For a text that the app itself signs, and nobody else may get signed. */
export function reservedText(): Error {
  return createBridgeError('This text is reserved for the app', 4100);
}

export function unsupportedMethod(method: string): Error {
  return createBridgeError(`Method not supported: ${method}`, 4200);
}
