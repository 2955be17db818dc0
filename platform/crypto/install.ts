/**
 * What the engine of the phone lacks and the chain libraries expect to be global.
 * Imported before anything else.
 */
import QuickCrypto from 'react-native-quick-crypto';

const { Buffer, getRandomValues, randomUUID } = QuickCrypto;

Object.assign(globalThis, {
  crypto: { getRandomValues, randomUUID },
  Buffer,
});
