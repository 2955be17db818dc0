/*
 * Shows one session and offers to revoke it while its state is active. The request itself is left
 * to AccountAction, which gets the action code, a text that names the session, and the id to act
 * on. The mark for the current session has no effect on the offer, so the session in use gets it
 * too.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { AccountAction } from '../kit/AccountAction';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityMark } from '../kit/SecurityMark';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useCodeName } from '../kit/useCodeName';
import type { SecuritySession } from '../records/securityDevice';

export function AccountSession({ session }: { session: SecuritySession }) {
  const t = useT();
  const nameOf = useCodeName();
  // The condition for the action compares the raw state, not the name shown for it, so it holds in
  // any language. In any other state the section only informs.
  const { sessionId, state } = session;
  return (
    <SecuritySection>
      {session.current ? <SecurityMark>{t('accountSecurity.currentSession')}</SecurityMark> : null}
      <SecurityValue label={t('accountSecurity.session')} value={sessionId} selectable />
      <SecurityValue label={t('accountSecurity.device')} value={session.deviceId} selectable />
      <SecurityValue
        label={t('accountSecurity.status')}
        value={nameOf('accountSecurity.state_', state)}
      />
      <SecurityValue
        label={t('accountSecurity.createdAt')}
        value={formatSecurityTime(session.createdAt)}
      />
      <SecurityValue
        label={t('accountSecurity.lastSeen')}
        value={formatSecurityTime(session.lastSeenAt)}
      />
      {state === 'active' ? (
        <AccountAction
          action="revoke_session"
          subject={`${t('accountSecurity.session')}: ${sessionId}`}
          target={{ targetSessionId: sessionId }}
        />
      ) : null}
    </SecuritySection>
  );
}
