import { Linking } from 'react-native';
import type { OpenAddress } from './types';

/** Callers check addresses that come from outside. */
export const openAddress: OpenAddress = async (url) => {
  await Linking.openURL(url);
};
