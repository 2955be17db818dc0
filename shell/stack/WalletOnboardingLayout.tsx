import { Stack } from 'expo-router';
import { renderRecoverableScreen } from '@/ui/errors/renderRecoverableScreen';
import { useStackScreenOptions } from './useStackScreenOptions';

/** Creating, importing and securing a wallet has a stack of its own, so that it can be reset. */
export function WalletOnboardingLayout() {
  return <Stack screenLayout={renderRecoverableScreen} screenOptions={useStackScreenOptions()} />;
}
