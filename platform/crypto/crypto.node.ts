import { webcrypto } from 'node:crypto';
import { createSubtleCrypto } from './subtleCrypto';

export const platformCrypto = createSubtleCrypto(webcrypto as Crypto);
