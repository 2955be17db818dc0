/*
 * Turns the key of an error into a translated notice, with a retry button if the caller gives
 * something to retry.
 */
import '@/ui/i18n/messages/communityErrors';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { CommunityNotice } from './CommunityNotice';

interface CommunityErrorProps {
  /** Draws nothing where there is none. */
  error: MessageKey | null;
  retry?: () => void;
}

export function CommunityError({ error, retry }: CommunityErrorProps) {
  const t = useT();
  return error ? <CommunityNotice message={t(error)} retry={retry} /> : null;
}
