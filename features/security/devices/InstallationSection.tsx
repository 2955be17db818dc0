/*
 * Shows one installation of the app with its trust, platform, last login and environment, and the
 * notes its state calls for. The buttons only report the wanted action through `onAsk`; asking the
 * user and making the change are left to the parent. A revoked installation keeps its details but
 * has no buttons.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/deviceTrust';
import type { DeviceTrustView } from '@/api/wallet-core/deviceTrustView';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityMark } from '../kit/SecurityMark';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import type { DeviceTrustAction } from './deviceTrustChallenge';

interface InstallationSectionProps {
  device: DeviceTrustView;
  isBlocked: boolean;
  onAsk: (action: DeviceTrustAction) => void;
}

/**
 * The literal types from `as const` let `t` take these values as message keys.
 */
const ENVIRONMENT_TEXTS = {
  emulator: 'deviceTrust.emulator',
  physical_reported: 'deviceTrust.physicalReported',
  unknown: 'deviceTrust.unknownEnvironment',
} as const;

export function InstallationSection({ device, isBlocked, onAsk }: InstallationSectionProps) {
  const t = useT();
  // Familiar without trusted is a stage of its own: the section then shows `trustedAfter`, and
  // binding is disabled because it has nothing more to add.
  const { familiar, trusted, revoked, environmentState } = device;
  // Binding needs this proof. Without it the button is disabled and a note asks for evidence,
  // unless the installation is revoked and can't be bound anyway.
  const isProved = device.proofLevel === 'key_possession';
  return (
    <SecuritySection title={device.deviceName || t('accountSecurity.device')}>
      {device.current ? <SecurityMark>{t('accountSecurity.currentDevice')}</SecurityMark> : null}
      <SecurityValue label={t('accountSecurity.status')} value={t(describeTrust(device))} />
      <SecurityValue label={t('deviceTrust.installation')} value={device.deviceId} />
      <SecurityValue label={t('deviceTrust.platform')} value={device.platform} />
      <SecurityValue
        label={t('deviceTrust.lastLogin')}
        value={formatSecurityTime(device.lastSeenAt)}
      />
      <SecurityValue
        label={t('deviceTrust.environment')}
        value={t(ENVIRONMENT_TEXTS[environmentState])}
      />
      {environmentState === 'emulator' ? (
        <SecurityNote>{t('deviceTrust.emulatorNotice')}</SecurityNote>
      ) : null}
      {isProved || revoked ? null : (
        <SecurityNote>{t('deviceTrust.evidenceRequired')}</SecurityNote>
      )}
      {device.sameDeviceClue ? (
        <SecurityNote>{t('deviceTrust.sameDeviceClue')}</SecurityNote>
      ) : null}
      {familiar && !trusted ? (
        <SecurityValue
          label={t('deviceTrust.trustedAfter')}
          value={formatSecurityTime(device.trustedAfter)}
        />
      ) : null}
      {revoked ? null : (
        <>
          <AppButton
            variant="outline"
            text={t('deviceTrust.bind')}
            disabled={isBlocked || familiar || !isProved}
            onPress={() => onAsk('trust')}
          />
          <AppButton
            variant="outline"
            text={t('deviceTrust.revoke')}
            disabled={isBlocked}
            onPress={() => onAsk('revoke')}
          />
        </>
      )}
    </SecuritySection>
  );
}

/**
 * The order decides when several flags are set: revoked wins over trusted, and trusted over
 * familiar. With familiar true and trusted false the text is the familiar one, and with no flag
 * set it is pending.
 */
function describeTrust({ revoked, trusted, familiar }: DeviceTrustView): MessageKey {
  if (revoked) return 'deviceTrust.revoked';
  if (trusted) return 'deviceTrust.trusted';
  return familiar ? 'deviceTrust.familiar' : 'deviceTrust.pending';
}
