import { isTessamundXCallbackURL } from '@/features/dapp-browser/isTessamundXCallbackURL';
import { dropOwnParameters } from './dropOwnParameters';

interface SystemLink {
  path: string;
  /** The link started the app. */
  initial: boolean;
}

/** Where a link from outside leads; an empty path opens nothing. */
export function redirectSystemPath({ path, initial }: SystemLink): string {
  // The browser's waiting sign-in takes this link itself.
  if (isTessamundXCallbackURL(path)) return initial ? '/' : '';
  return dropOwnParameters(path);
}
