import QuickCrypto from 'react-native-quick-crypto';
import { createSubtleCrypto } from './subtleCrypto';

/** A native implementation of WebCrypto, which the engine of the phone lacks. */
export const platformCrypto = createSubtleCrypto(QuickCrypto as unknown as Crypto);
