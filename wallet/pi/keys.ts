/*
 * Derives Pi keys from a recovery phrase, turns secret seeds into addresses and signs messages.
 * Raw keys are bytes inside this module, while callers mostly exchange them as checked text
 * through `encodeStrKey` and `decodeStrKey`. Phrases pass through `normalizeMnemonic` before both
 * the check and the derivation, so that both see the same words.
 */
import { ed25519 } from '@noble/curves/ed25519.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import { validateMnemonic } from '@scure/bip39';
import { wordlist } from '@scure/bip39/wordlists/english.js';
import { deriveEd25519Key } from '@/wallet/ed25519HdKey';
import { withMnemonicSeed } from '@/wallet/mnemonicSeed';
import { requireDerivationIndex } from '@/wallet/requireDerivationIndex';
import { decodeStrKey, encodeStrKey } from './strKey';

export interface PiAccountKeys {
  address: string;
  /** The secret seed text, "S…". */
  privateKey: string;
  bip44_path: string;
}

const WORD_COUNT = 24;

export function isValidPiMnemonic(text: string): boolean {
  const mnemonic = normalizeMnemonic(text);
  // The word list check alone would accept shorter phrases, too. Capitals are not lowered, so a
  // phrase with them fails.
  return mnemonic.split(' ').length === WORD_COUNT && validateMnemonic(mnemonic, wordlist);
}

export function buildPiDerivationPath(index: number): string {
  requireDerivationIndex(index);
  // All steps are hardened, as ed25519 derivation requires; index 1 gives m/44'/314159'/1'.
  return `m/44'/314159'/${index}'`;
}

export async function mnemonicToPiAccount(mnemonic: string, index = 0): Promise<PiAccountKeys> {
  if (!isValidPiMnemonic(mnemonic)) throw new Error('PI_MNEMONIC_INVALID');
  const bip44_path = buildPiDerivationPath(index);
  return withMnemonicSeed(normalizeMnemonic(mnemonic), (seed) => {
    const key = deriveEd25519Key(seed, bip44_path);
    const privateKey = encodeStrKey('secretSeed', key);
    const address = keyToAddress(key);
    // Wipes the raw key only after both texts are made; any earlier, the address would belong to a
    // key of zeros.
    key.fill(0);
    return { address, privateKey, bip44_path };
  });
}

export async function privateKeyToPiAddress(privateKey: string): Promise<string> {
  return keyToAddress(parsePiPrivateKey(privateKey));
}

/** Signs the bytes as they are: no prefix, no hashing. */
export async function signPiMessage(input: {
  privateKey: string;
  message: string | Uint8Array;
}): Promise<{ publicKey: string; signatureBase64: string }> {
  const key = parsePiPrivateKey(input.privateKey);
  const { message } = input;
  // Text is signed as its UTF-8 bytes, so a string and its encoded form give the same signature.
  const bytes = typeof message === 'string' ? utf8ToBytes(message) : message;
  return {
    publicKey: keyToAddress(key),
    signatureBase64: base64.encode(ed25519.sign(bytes, key)),
  };
}

/**
 * Ignores white space around the key, and throws a fixed message that does not contain the text.
 */
export function parsePiPrivateKey(text: string): Uint8Array {
  const key = decodeStrKey('secretSeed', text.trim());
  if (!key) throw new Error('PI_PRIVATE_KEY_INVALID');
  return key;
}

function keyToAddress(key: Uint8Array): string {
  return encodeStrKey('address', ed25519.getPublicKey(key));
}

function normalizeMnemonic(text: string): string {
  return text.trim().split(/\s+/).join(' ');
}
