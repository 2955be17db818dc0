/*
 * Passes on links that reach the running app, not the one that started it.
 */
import { Linking } from 'react-native';
import type { SubscribeIncomingLinks } from './types';

export const subscribeIncomingLinks: SubscribeIncomingLinks = (listener) => {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
};
