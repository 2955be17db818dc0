/*
 * Lets the browser's platform authenticator stand for the owner check, through WebAuthn. Whether
 * such an authenticator is available answers all the questions about kinds, biometrics and owner
 * checks. Both ways of asking end in authenticate, where a created credential counts as a yes.
 */
import { duringOwnPrompt } from '@/platform/app-state/appState';
import type { DeviceOwner, DeviceOwnerOutcome } from './types';

async function hasAuthenticator(): Promise<boolean> {
  // Where the browser lacks WebAuthn the global doesn't exist, and naming it in the next line
  // would throw.
  if (!('PublicKeyCredential' in globalThis)) return false;
  return PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable();
}

export const deviceOwner: DeviceOwner = {
  biometricKinds: async () => ((await hasAuthenticator()) ? ['fingerprint'] : null),
  // The prompt's texts go unused, as the browser words its own dialog. Both "cancelled" and
  // "not-enrolled" become false.
  verifyBiometrics: async () => (await authenticate()) === 'authenticated',
  hasBiometrics: hasAuthenticator,
  hasOwnerCheck: hasAuthenticator,
  authenticate,
};

/**
 * Creating a credential makes the browser verify its user. It replaces the one of the check
 * before and serves nothing else, so nothing needs to be remembered.
 */
async function authenticate(): Promise<DeviceOwnerOutcome> {
  try {
    if (!(await hasAuthenticator())) return 'not-enrolled';
    const credential = await duringOwnPrompt(() =>
      navigator.credentials.create({ publicKey: createCredentialOptions() }),
    );
    return credential ? 'authenticated' : 'cancelled';
  } catch {
    return 'cancelled';
  }
}

/**
 * The user id must stay the same: it makes a new credential take the place of the last, where
 * changing ids would pile them up.
 */
function createCredentialOptions(): PublicKeyCredentialCreationOptions {
  return {
    challenge: crypto.getRandomValues(new Uint8Array(32)),
    rp: { name: 'Zanthorel' },
    user: {
      id: new TextEncoder().encode('device-owner'),
      name: 'Zanthorel',
      displayName: 'Zanthorel',
    },
    pubKeyCredParams: [
      { type: 'public-key', alg: -7 },
      { type: 'public-key', alg: -257 },
    ],
    authenticatorSelection: { authenticatorAttachment: 'platform', userVerification: 'required' },
    timeout: 60_000,
  };
}
