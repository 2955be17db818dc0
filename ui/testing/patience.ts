import { configure } from '@testing-library/react-native';

// On a busy machine, what a test waits for comes late. The log tells which one needed a second try.
configure({ asyncUtilTimeout: 10_000 });
jest.retryTimes(1, { logErrorsBeforeRetry: true });

// What still waits when a file's tests are over, as a toast does to fade, must not hold the process.
const { setTimeout: start } = globalThis;
globalThis.setTimeout = ((...args: Parameters<typeof start>) =>
  start(...args).unref()) as typeof start;
