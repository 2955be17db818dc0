import { readCallbackLink } from './links/tessamundXCallback';

/** The sign-in answer of the sibling service, which the browser's waiting sign-in takes itself. */
export function isTessamundXCallbackURL(address: string): boolean {
  return readCallbackLink(address) !== null;
}
