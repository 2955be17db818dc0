import { createBridgeError } from '../scripts/bridgeError';

export const USER_REFUSED = 4001;

export function invalidParams(reason: string): Error {
  return createBridgeError(reason, -32602);
}

export function accountMismatch(): Error {
  return createBridgeError('Requested account does not match', 4100);
}

export function noAccount(): Error {
  return createBridgeError('No compatible account is available', 4100);
}

export function unsupportedMethod(method: string): Error {
  return createBridgeError(`Method not supported: ${method}`, 4200);
}
