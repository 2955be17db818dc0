/*
 * Shows the devices and the sessions of the messaging account as two lists that are paged
 * separately, each with its own cursor. The lists, loading and error come from the shared security
 * controller, and the screen itself keeps no copy. A change of round loads both lists from the
 * start, while each MoreButton passes the cursor of its own list to get the next page.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCodes';
import { useEffect } from 'react';
import { useT } from '@/ui/i18n/t';
import { LoginDevices } from './devices/LoginDevices';
import { MoreButton } from './kit/MoreButton';
import { SecurityNote } from './kit/SecurityNote';
import { SecurityPage } from './kit/SecurityPage';
import { SecurityHeading } from './kit/SecuritySection';
import { useListRound } from './kit/useListRound';
import { AccountDevice } from './pages/AccountDevice';
import { AccountSession } from './pages/AccountSession';
import { useAccountSecurityController } from './useAccountSecurityController';

/** Where the user's wallet and messaging account are in use, and how to end that. */
export function DeviceSessionsScreen() {
  const t = useT();
  const { devices, sessions, loading, error, refresh, loadDevices, loadSessions } =
    useAccountSecurityController();
  const round = useListRound();
  // Both loads start side by side without a cursor, so a new round begins again at the first page.
  // With a null round nothing is asked for.
  useEffect(() => {
    if (round === null) return;
    void loadDevices();
    void loadSessions();
  }, [round, loadDevices, loadSessions]);

  const reload = () => {
    // Without a round the account itself has to be asked first. Once the round has a value, the
    // effect above loads the lists, so nothing more is needed here.
    if (round === null) return void refresh();
    void loadDevices();
    void loadSessions();
  };
  return (
    <SecurityPage
      title={t('accountSecurity.devicesSessions')}
      loading={loading}
      error={error}
      onRefresh={reload}
    >
      <LoginDevices />
      <SecurityNote>
        {`${t('accountSecurity.scopeNotice')}\n${t('accountSecurity.metadataReported')}`}
      </SecurityNote>
      {devices.items.length === 0 && !loading ? (
        <SecurityNote>{t('accountSecurity.empty')}</SecurityNote>
      ) : null}
      {devices.items.map((device) => (
        <AccountDevice key={device.deviceId} device={device} />
      ))}
      <MoreButton
        nextCursor={devices.nextCursor}
        loading={loading}
        onPress={(cursor) => void loadDevices(cursor)}
      />
      <SecurityHeading>{t('accountSecurity.sessions')}</SecurityHeading>
      {sessions.items.map((session) => (
        <AccountSession key={session.sessionId} session={session} />
      ))}
      <MoreButton
        nextCursor={sessions.nextCursor}
        loading={loading}
        onPress={(cursor) => void loadSessions(cursor)}
      />
    </SecurityPage>
  );
}
