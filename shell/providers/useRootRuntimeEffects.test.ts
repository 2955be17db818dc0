import { act, renderHook } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { useAppStore } from '@/wallet/store/appStore';
import { useRootRuntimeEffects } from './useRootRuntimeEffects';

const selected = () => useAppStore.getState().selectedNetwork;

test('starts on one network, then lets the user see all, and leaves a disabled one', async () => {
  initI18n();
  useAppStore.setState({ selectedNetwork: undefined, language: 'vi' });
  renderHook(useRootRuntimeEffects);
  expect(selected()).toBe(Network.BSC);
  await act(async () => {});
  expect(i18n.language).toBe('vi');

  act(() => useAppStore.setState({ selectedNetwork: undefined }));
  expect(selected()).toBeUndefined();

  act(() => useAppStore.setState({ selectedNetwork: Network.BTC }));
  expect(selected()).toBe(Network.BSC);
});
