/*
 * Checks which failures count as a lost connection: the kind "connection" is enough by itself,
 * otherwise the code decides, and a plain Error is not one.
 */
import {
  connectionUnavailableError,
  isImConnectionError,
  NativeImRuntimeError,
} from './runtimeErrors';

test.each([
  [connectionUnavailableError(), true],
  [new NativeImRuntimeError('Lost', 'sdk', 30002), true],
  [new NativeImRuntimeError('Room closed', 'sdk', 23410), false],
  [new NativeImRuntimeError('Slow', 'timeout'), false],
  [new Error('connection'), false],
])('%s tells whether the connection is gone: %p', (failure, isGone) => {
  expect(isImConnectionError(failure)).toBe(isGone);
});
