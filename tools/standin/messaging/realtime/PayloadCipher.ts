/*
 * Agrees on a key with one client through X25519 and encrypts and signs each delivery with it. The
 * constructor derives the AES key from both sides' keys; seal then encrypts the payload and
 * computes the message key over the fields and that result. The client needs the server key and
 * the salt to do the same.
 */
import {
  createCipheriv,
  createHash,
  createPublicKey,
  diffieHellman,
  generateKeyPairSync,
  type KeyObject,
  randomBytes,
} from 'node:crypto';
import type { Delivery } from './frames';

/** Encrypts what one connection gets, with keys that both sides made for it. */
export class PayloadCipher {
  readonly serverKey: string;
  private readonly key: Buffer;

  /** Throws when the client's key is none. */
  constructor(
    clientKey: string,
    readonly salt = randomBytes(8).toString('hex'),
    privateKey: KeyObject = generateKeyPairSync('x25519').privateKey,
  ) {
    // The JWK form holds the bare public key as base64url, while the client gets it in plain
    // base64. Below, the client's key goes the opposite way.
    const { x = '' } = createPublicKey(privateKey).export({ format: 'jwk' });
    this.serverKey = Buffer.from(x, 'base64url').toString('base64');
    const publicKey = createPublicKey({
      key: { kty: 'OKP', crv: 'X25519', x: Buffer.from(clientKey, 'base64').toString('base64url') },
      format: 'jwk',
    });
    const shared = diffieHellman({ privateKey, publicKey }).toString('base64');
    // The first 16 hex digits are used as text, one byte each, which makes the 16 bytes that
    // AES-128 needs.
    this.key = Buffer.from(md5(shared).slice(0, 16));
  }

  seal(delivery: Omit<Delivery, 'messageKey'>): Delivery {
    const payload = this.encrypt(delivery.payload);
    const { messageId, sequence, clientNumber, time, senderId, channelId, channelType } = delivery;
    // Joined without separators, so the order is part of the signature, and so is the encrypted
    // payload that follows.
    const signed = [messageId, sequence, clientNumber, time, senderId, channelId, channelType];
    const messageKey = md5(this.encrypt(signed.join('') + payload));
    return { ...delivery, payload, messageKey };
  }

  private encrypt(text: string): string {
    // The salt's text is the initialization vector and must be 16 bytes long: 8 random bytes
    // written in hex give just that.
    const cipher = createCipheriv('aes-128-cbc', this.key, this.salt);
    return Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]).toString('base64');
  }
}

function md5(text: string): string {
  return createHash('md5').update(text).digest('hex');
}
