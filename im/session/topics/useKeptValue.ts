import '@/ui/i18n/messages/communityErrors';
import { useScopedState } from '../useScopedState';
import type { CommunityResource } from './useCommunityResource';

/**
 * What a form shows, for as long as it is open: the value stays while the screen is covered and is read anew,
 * until a read refuses it. `formKey` names the form.
 */
export function useKeptValue<T>(
  formKey: string,
  { value, error }: Pick<CommunityResource<T>, 'value' | 'error'>,
): T | null {
  const [kept, keep] = useScopedState<T | null>(formKey, null);
  const next = error === 'community.unavailable' ? null : (value ?? kept);
  if (next !== kept) keep(next);
  return next;
}
