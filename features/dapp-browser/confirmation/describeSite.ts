import { parseUrl } from '@/config/parseUrl';
import type { ConfirmationRequest } from './confirmationRequest';

/** Who asks, as the user knows them. */
export function describeSite({ origin }: ConfirmationRequest): string {
  return parseUrl(origin ?? '')?.host ?? '--';
}
