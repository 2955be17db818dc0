import { createSubtleCrypto } from './subtleCrypto';

export const platformCrypto = createSubtleCrypto(globalThis.crypto);
