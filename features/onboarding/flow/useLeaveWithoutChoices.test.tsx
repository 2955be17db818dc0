/*
 * Checks which choices let a page of the flow stay open. Each case resets the shared store, lays
 * its own choices over the start values, opens the passcode route and compares the path it ends
 * on.
 */
import { WalletType } from '@/config/network';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { type CreationChoices, useWalletOnboardingCreationStore } from '../creationStore';
import { useLeaveWithoutChoices } from './useLeaveWithoutChoices';

/**
 * No wallet type is given, so the HD type from the reset applies and the phrase is the secret that
 * counts.
 */
const phrase: Partial<CreationChoices> = { onboardingSource: 'import', importMnemonic: 'able' };

test.each<[string, Partial<CreationChoices>, string]>([
  ['a page that was reloaded leaves the flow', {}, '/home'],
  [
    'an import whose phrase is forgotten makes no other wallet',
    { onboardingSource: 'import' },
    '/home',
  ],
  ['a phrase is no private key', { ...phrase, walletType: WalletType.PRIVATE_KEY }, '/home'],
  ['a chosen creation goes on', { onboardingSource: 'create' }, '/passcode'],
  ['a chosen import goes on', phrase, '/passcode'],
])('%s', (_, choices, path) => {
  useWalletOnboardingCreationStore.getState().reset();
  // This has to happen before rendering, because the hook reads the store only once, as the page
  // opens.
  useWalletOnboardingCreationStore.setState(choices);
  const Passcode = () => {
    useLeaveWithoutChoices();
    return null;
  };
  const app = renderRoutes({ home: () => null, passcode: Passcode }, '/passcode');
  expect(app.getPathname()).toBe(path);
});
