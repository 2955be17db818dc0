/*
 * Shows sign-ins to the messaging account as a list that can be narrowed by kind and by result, or
 * one opened record in its place. The two filters are local state, and the effect loads the list
 * again when a filter or the round changes. Further pages are asked for with the same filters as
 * the first, so a cursor is not mixed with another choice.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCodes';
import { useEffect, useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { SecurityPage } from './kit/SecurityPage';
import { useListRound } from './kit/useListRound';
import { ChoiceRow } from './pages/ChoiceRow';
import { EventDetail } from './pages/EventDetail';
import { EventList } from './pages/EventList';
import { useOpenEvent } from './pages/useOpenEvent';
import { useAccountSecurityController } from './useAccountSecurityController';

/** "" stands for all. */
const KINDS = [
  '',
  'login',
  'refresh',
  'device_proof',
  'identity_connect',
  'identity_switch',
  'email_recovery',
] as const;
const RESULTS = ['', 'success', 'denied', 'restricted', 'revoked'] as const;

/**
 * Derived from the array, so a new kind widens the type and adds a choice at once; it also needs a
 * text under accountSecurity.kind_ followed by its name.
 */
type Kind = (typeof KINDS)[number];
type Result = (typeof RESULTS)[number];

/** Who signed in to the messaging account, or tried to. */
export function LoginHistoryScreen() {
  const t = useT();
  const { loginHistory, loading, error, refresh, loadLoginHistory } =
    useAccountSecurityController();
  const round = useListRound();
  const [kind, setKind] = useState<Kind>('');
  const [result, setResult] = useState<Result>('');
  const record = useOpenEvent();
  // No cursor is passed, so each change of filter starts at the first page. A null round holds the
  // load back.
  useEffect(() => {
    if (round !== null) void loadLoginHistory({ kind, result });
  }, [round, kind, result, loadLoginHistory]);

  // Without a round the account is refreshed; otherwise only the list is loaded again, with the
  // current filters.
  const reload = () => void (round === null ? refresh() : loadLoginHistory({ kind, result }));
  return (
    <SecurityPage
      title={t('accountSecurity.loginHistory')}
      loading={loading}
      error={error}
      onRefresh={reload}
    >
      <ChoiceRow
        label={t('accountSecurity.kind')}
        values={KINDS}
        selected={kind}
        disabled={loading}
        describe={(value) => t(value ? `accountSecurity.kind_${value}` : 'accountSecurity.all')}
        onSelect={(value) => {
          // Closing is separate from the filter: choosing the selected value again leaves kind as
          // it is, so the effect does not run and the list already loaded comes back.
          record.close();
          setKind(value);
        }}
      />
      <ChoiceRow
        label={t('accountSecurity.result')}
        values={RESULTS}
        selected={result}
        disabled={loading}
        describe={(value) => t(value ? `accountSecurity.result_${value}` : 'accountSecurity.all')}
        onSelect={(value) => {
          record.close();
          setResult(value);
        }}
      />
      {record.isOpen ? (
        <EventDetail event={record.event} onBack={record.close} />
      ) : (
        <EventList
          page={loginHistory}
          onDetail={record.open}
          onMore={(cursor) => void loadLoginHistory({ cursor, kind, result })}
        />
      )}
    </SecurityPage>
  );
}
