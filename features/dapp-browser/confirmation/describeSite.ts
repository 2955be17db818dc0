import { parseUrl } from '@/config/parseUrl';
import type { ConfirmationRequest } from './confirmationRequest';

/** Who asks, as the user knows them. */
export function describeSite({ description, origin }: ConfirmationRequest): string {
  return description ?? parseUrl(origin ?? '')?.host ?? '--';
}
