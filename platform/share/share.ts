import { Share as SystemShare } from 'react-native';
import type { Share } from './types';

/** The same on the phone and in the browser. */
export const share: Share = async (content) => {
  await SystemShare.share(content);
};
