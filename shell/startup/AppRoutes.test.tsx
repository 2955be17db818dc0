import { router, Stack, useNavigation } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { useAppStore } from '@/wallet/store/appStore';
import { AppRoutes } from './AppRoutes';

const setHasWallet = (isInitWallet: boolean) =>
  useAppStore.setState({ hasHydrated: true, isInitWallet });

function Passcode() {
  const navigation = useNavigation<{ reset: (state: object) => void }>();
  const createWallet = () => {
    setHasWallet(true);
    navigation.reset({ index: 0, routes: [{ name: 'success', params: { from: 'create' } }] });
  };
  return <Text onPress={createWallet}>Create</Text>;
}

test('the first wallet and the loss of the last one leave the user where they are', () => {
  setHasWallet(false);
  const app = renderRouter(
    {
      _layout: AppRoutes,
      '(app)/_layout': () => <Stack />,
      '(app)/welcome': () => <Text>Welcome</Text>,
      '(app)/(wallet)/_layout': () => <Stack />,
      '(app)/(wallet)/passcode': Passcode,
      '(app)/(wallet)/success': () => <Text>Done</Text>,
    },
    { initialUrl: '/welcome' },
  );
  act(() => router.push('/passcode'));

  act(() => screen.getByText('Create').props.onPress());
  expect(app.getPathnameWithParams()).toBe('/success?from=create');

  act(() => setHasWallet(false));
  expect(app.getPathnameWithParams()).toBe('/success?from=create');
  act(() => router.back());
  expect(app.getPathname()).toBe('/welcome');
});
