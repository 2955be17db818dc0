/*
 * Makes a 32-character hex id from 16 random platform bytes.
 */
import { bytesToHex } from '@noble/hashes/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';

export const createClientEventId = (): string => bytesToHex(platformCrypto.randomBytes(16));
