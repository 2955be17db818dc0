/*
 * Maps the main network flag to a network and recognises addresses and secret keys by decoding
 * them, ignoring surrounding white space.
 */
import { Network } from '@/config/network';
import { decodeStrKey } from './strKey';

export function piNetworkFromFlag(isMainnet: boolean): Network {
  return isMainnet ? Network.PI : Network.PI_TESTNET;
}

export function isPiAddress(text: string): boolean {
  return decodeStrKey('address', text.trim()) !== undefined;
}

export function isPiSecretKey(text: string): boolean {
  return decodeStrKey('secretSeed', text.trim()) !== undefined;
}
