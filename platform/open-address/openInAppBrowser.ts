import { openBrowserAsync } from 'expo-web-browser';
import type { OpenAddress } from './types';

/** A web page over the app, in the system's browser; "back" returns to the app. */
export const openInAppBrowser: OpenAddress = async (url) => {
  await openBrowserAsync(url);
};
