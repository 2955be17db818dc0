/*
 * Shows one device of the account with the actions that its state permits. Details that are
 * missing, times included, appear as unknown instead of being left out, so the cards all have the
 * same rows. The actions themselves are confirmed and sent by AccountAction.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { AccountAction } from '../kit/AccountAction';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityMark } from '../kit/SecurityMark';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useCodeName } from '../kit/useCodeName';
import type { SecurityDevice } from '../records/securityDevice';

/** A device that uses the messaging account, or asks to. */
export function AccountDevice({ device }: { device: SecurityDevice }) {
  const t = useT();
  const nameOf = useCodeName();
  const { deviceId, state, current } = device;
  // For the user to read in the confirmation, where it follows the account's name; the service
  // gets the bare id below.
  const subject = `${t('accountSecurity.device')}: ${deviceId}`;
  const target = { targetDeviceId: deviceId };
  // The state picks the buttons: another device that is pending can be approved or revoked, this
  // very device while pending only revoked, and a revoked one has no button. A state that the app
  // doesn't know still leaves revoking.
  return (
    <SecuritySection title={device.model || t('accountSecurity.device')}>
      {current ? <SecurityMark>{t('accountSecurity.currentDevice')}</SecurityMark> : null}
      <SecurityValue label={t('accountSecurity.device')} value={deviceId} selectable />
      <SecurityValue
        label={t('accountSecurity.status')}
        value={nameOf('accountSecurity.state_', state)}
      />
      <SecurityValue label={t('accountSecurity.os')} value={device.os} />
      <SecurityValue label={t('accountSecurity.version')} value={device.appVersion} />
      <SecurityValue label={t('accountSecurity.build')} value={device.appBuild} />
      <SecurityValue
        label={t('accountSecurity.firstSeen')}
        value={formatSecurityTime(device.firstSeenAt)}
      />
      <SecurityValue
        label={t('accountSecurity.lastSeen')}
        value={formatSecurityTime(device.lastSeenAt)}
      />
      <SecurityValue
        label={t('accountSecurity.retryAt')}
        value={formatSecurityTime(device.eligibleAt)}
      />
      {state === 'pending' && !current ? (
        <AccountAction action="approve_device" subject={subject} target={target} />
      ) : null}
      {state === 'revoked' ? null : (
        <AccountAction action="revoke_device" subject={subject} target={target} />
      )}
    </SecuritySection>
  );
}
