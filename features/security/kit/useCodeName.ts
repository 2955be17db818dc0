import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCodes';
import { hasMessage, useT } from '@/ui/i18n/t';

/** The beginnings of the texts for the service's codes. */
type CodeFamily =
  | 'accountSecurity.kind_'
  | 'accountSecurity.result_'
  | 'accountSecurity.actor_'
  | 'accountSecurity.reason_'
  | 'accountSecurity.ip_'
  | 'accountSecurity.auth_'
  | 'accountSecurity.state_';

/** What a code of the service is called: it may send some that this app doesn't know. */
export function useCodeName(): (family: CodeFamily, code: string) => string {
  const t = useT();
  return (family, code) => {
    const key = `${family}${code}`;
    return hasMessage(key) ? t(key) : code || t('accountSecurity.unknown');
  };
}
