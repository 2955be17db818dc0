/*
 * Walks through the end of wallet creation in a small router whose other pages are plain texts,
 * and checks where each back press leads.
 */
import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { pressBackKey } from '@/platform/back-key/subscribeBackKey.node';
import { initI18n } from '@/ui/i18n/i18n';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { WalletCreationSuccessScreen } from './WalletCreationSuccessScreen';

test('the system’s back request leads from a new wallet home, not back to the welcome screen', () => {
  initI18n();
  const app = renderRouter({
    _layout: () => (
      <UiKitProvider>
        <Stack />
      </UiKitProvider>
    ),
    index: () => <Text>Welcome</Text>,
    home: () => <Text>Home</Text>,
    '(wallet)/_layout': () => <Stack />,
    '(wallet)/wallet-creation-success': WalletCreationSuccessScreen,
    '(wallet)/backup-wallet': () => <Text>Phrase</Text>,
  });
  // A subscribed handler gets the key first; the router goes back only when none took it.
  const pressBack = () =>
    act(() => {
      if (!pressBackKey()) router.back();
    });
  act(() => router.push('/wallet-creation-success?from=create'));
  act(() => router.push('/backup-wallet'));
  // With the phrase page on top, back must merely close it.
  pressBack();
  expect(app.getPathname()).toBe('/wallet-creation-success');
  // Now the success screen is on top, and the welcome page still lies beneath it in the history.
  pressBack();
  expect(app.getPathname()).toBe('/home');
});
