/*
 * Maps a sensor kind and its enrolment state to the message keys of the biometrics guide.
 */
import type { BiometricKind } from '@/platform/device-owner/types';
import type { MessageKey } from '@/ui/i18n/messageKeys';

/**
 * Holds keys and not finished texts, so translation is left to the place where they are shown.
 */
interface GuideTexts {
  title: MessageKey;
  description: MessageKey;
  button: MessageKey;
}

/**
 * The nested records make the compiler demand an entry for each kind in both states, so a lookup
 * such as face and 'not-enrolled' needs no fallback. A device without hardware has no entry: that
 * state carries no kind to look up.
 */
export const GUIDE_TEXTS: Readonly<
  Record<BiometricKind, Readonly<Record<'ready' | 'not-enrolled', GuideTexts>>>
> = {
  face: {
    ready: {
      title: 'wallet.enableBiometricsFaceTitle',
      description: 'wallet.enableBiometricsFaceDesc',
      button: 'wallet.enableBiometricsEnableFace',
    },
    'not-enrolled': {
      title: 'wallet.enableBiometricsFaceNotEnrolledTitle',
      description: 'wallet.enableBiometricsFaceNotEnrolledDesc',
      button: 'wallet.enableBiometricsOpenSettings',
    },
  },
  fingerprint: {
    ready: {
      title: 'wallet.enableBiometricsFingerprintTitle',
      description: 'wallet.enableBiometricsFingerprintDesc',
      button: 'wallet.enableBiometricsEnableFingerprint',
    },
    'not-enrolled': {
      title: 'wallet.enableBiometricsFingerprintNotEnrolledTitle',
      description: 'wallet.enableBiometricsFingerprintNotEnrolledDesc',
      button: 'wallet.enableBiometricsOpenSettings',
    },
  },
};
