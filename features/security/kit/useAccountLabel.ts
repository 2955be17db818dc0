import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { useAccountSecurityController } from '../useAccountSecurityController';

/** Names the account that a question to the user is about. */
export function useAccountLabel(): string {
  const t = useT();
  const { overview } = useAccountSecurityController();
  const id = overview?.socialAccountId ?? t('accountSecurity.unknown');
  return `${t('accountSecurity.socialAccount')}: ${id}`;
}
