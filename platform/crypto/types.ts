export interface AesGcmInput {
  key: Uint8Array;
  iv: Uint8Array;
  data: Uint8Array;
}

export interface KeyStretchInput {
  password: Uint8Array;
  salt: Uint8Array;
  iterations: number;
  /** In bytes. */
  keyLength: number;
}

/** Key stretching and encryption run natively, never on the thread that draws. */
export interface PlatformCrypto {
  randomBytes(length: number): Uint8Array;
  pbkdf2Sha256(input: KeyStretchInput): Promise<Uint8Array>;
  pbkdf2Sha512(input: KeyStretchInput): Promise<Uint8Array>;
  /** The 16-byte tag follows the ciphertext. */
  aesGcmEncrypt(input: AesGcmInput): Promise<Uint8Array>;
  /** Rejects when the tag does not match. */
  aesGcmDecrypt(input: AesGcmInput): Promise<Uint8Array>;
}
