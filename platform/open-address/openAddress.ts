import { Linking } from 'react-native';
import type { OpenAddress } from './types';

/** The same on the phone and in the browser. Callers check addresses that come from outside. */
export const openAddress: OpenAddress = async (url) => {
  await Linking.openURL(url);
};
