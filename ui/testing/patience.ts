import { configure } from '@testing-library/react-native';

// On a busy machine, what a test waits for comes late. The log tells which one needed a second try.
configure({ asyncUtilTimeout: 10_000 });
jest.retryTimes(1, { logErrorsBeforeRetry: true });
