export interface AesGcmInput {
  key: Uint8Array;
  iv: Uint8Array;
  data: Uint8Array;
}

/** Key stretching and encryption run natively, never on the thread that draws. */
export interface PlatformCrypto {
  randomBytes(length: number): Uint8Array;
  pbkdf2Sha256(input: {
    password: Uint8Array;
    salt: Uint8Array;
    iterations: number;
    keyLength: number;
  }): Promise<Uint8Array>;
  /** The 16-byte tag follows the ciphertext. */
  aesGcmEncrypt(input: AesGcmInput): Promise<Uint8Array>;
  /** Rejects when the tag does not match. */
  aesGcmDecrypt(input: AesGcmInput): Promise<Uint8Array>;
}
