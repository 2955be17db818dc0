import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { DeviceEventEmitter, Text } from 'react-native';
import { initI18n } from '@/ui/i18n/i18n';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { WalletCreationSuccessScreen } from './WalletCreationSuccessScreen';

test('the system’s back request leads nobody from a new wallet back to the welcome screen', () => {
  initI18n();
  const app = renderRouter({
    _layout: () => (
      <UiKitProvider>
        <Stack />
      </UiKitProvider>
    ),
    index: () => <Text>Welcome</Text>,
    '(wallet)/_layout': () => <Stack />,
    '(wallet)/wallet-creation-success': WalletCreationSuccessScreen,
    '(wallet)/backup-wallet': () => <Text>Phrase</Text>,
  });
  const pressBack = () => act(() => DeviceEventEmitter.emit('hardwareBackPress'));
  act(() => router.push('/wallet-creation-success?from=create'));
  pressBack();
  expect(app.getPathname()).toBe('/wallet-creation-success');

  act(() => router.push('/backup-wallet'));
  pressBack();
  expect(app.getPathname()).toBe('/wallet-creation-success');
});
