import { BackHandler } from 'react-native';
import { addBackKeyListener, pressBackKey } from './backKeyListeners';
import type { SubscribeBackKey } from './types';

let subscription: { remove(): void } | undefined;

export const subscribeBackKey: SubscribeBackKey = (listener, place) => {
  const unsubscribe = addBackKeyListener(listener, place);
  // Anew each time: the navigation listens, too, and the newest comes first.
  subscription?.remove();
  subscription = BackHandler.addEventListener('hardwareBackPress', () => pressBackKey());
  return unsubscribe;
};
