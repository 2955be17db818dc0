/*
 * Draws what is known of this phone's enrolment and the actions open in its state. The values come
 * from device; how current they are, and what work is running, comes from the controller.
 * WaitingNotice turns the waiting period into a countdown that moves with serverNow. Verifying
 * goes up through onVerify, while reloading goes straight to the controller.
 */
import { router } from 'expo-router';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImGovernanceDeviceAuthorization } from '@/im/model/groups/governanceRecords';
import { governanceCountdown, governanceRemaining } from '@/im/model/groups/governanceTime';
import { getImPublicUid } from '@/im/model/imQrCode';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useLanguage, useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { styles } from '../../../chat-kit/governanceStyles';
import { useCodeText } from '../useCodeText';
import type { GovernanceDeviceController } from './useGovernanceDeviceAuthorization';

interface DeviceStatusProps {
  /**
   * The controller's value, passed on its own because here it has to exist.
   */
  device: ImGovernanceDeviceAuthorization;
  controller: GovernanceDeviceController;
  /**
   * Called straight from the press; a question beforehand is up to the caller.
   */
  onVerify: () => void;
}

/**
 * States in which the security account page is offered. Typed as plain strings, so that includes
 * accepts whatever state the device carries.
 */
const RECOVERABLE: readonly string[] = [
  'original_device_required',
  'security_frozen',
  'unavailable',
];

export function DeviceStatus({ device, controller, onVerify }: DeviceStatusProps) {
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  const { bottom } = useSafeAreaInsets();
  const payload = useNativeImSelector((state) => state.payload);
  // eligibleAt is shown as a date whenever it is present, but counted down only in the state
  // 'waiting'. Without a signingAddress a text takes its place and the verify button is disabled.
  const { state, signingAddress, eligibleAt, reasonCode } = device;
  // uncertain blocks another verification and changes the label of the reload button. The press
  // does the same under both labels: it reads again, and that is what can end the uncertainty.
  const { fresh, busy, loading, error, uncertain, serverNow } = controller;
  // The verify button exists only in 'verification_required', and also needs a fresh status,
  // canVerify, an address, no enrolment under way and no uncertain one. Values that are no longer
  // fresh stay on screen, with a notice that asks for a refresh.
  return (
    <ScrollView
      contentContainerStyle={[
        styles.page,
        { paddingBottom: getFloatingTabBarContentInset(bottom) },
      ]}
    >
      <GovernanceNotice message={t('imGovernance.device.explanation')} />
      <GovernanceInfo
        label={t('imGovernance.device.account')}
        value={getImPublicUid(payload) || t('imGovernance.device.accountLabelPending')}
      />
      <GovernanceInfo
        label={t('imGovernance.device.signingAddress')}
        value={signingAddress ?? t('imGovernance.device.addressUnavailable')}
      />
      <GovernanceInfo
        label={t('imGovernance.device.currentDevice')}
        value={codeText('imGovernance.device.states.', state, 'imGovernance.unknownState')}
      />
      {fresh ? null : <GovernanceNotice message={t('imGovernance.refreshRequired')} />}
      {eligibleAt ? (
        <GovernanceInfo
          label={t('imGovernance.device.eligibleAt')}
          value={governanceDate(eligibleAt, language)}
        />
      ) : null}
      {state === 'waiting' ? <WaitingNotice until={eligibleAt} now={serverNow} /> : null}
      {reasonCode ? (
        <GovernanceNotice
          message={codeText(
            'imGovernance.device.reasons.',
            reasonCode,
            'imGovernance.device.restricted',
          )}
        />
      ) : null}
      {error ? (
        <GovernanceNotice
          message={codeText('imGovernance.errors.', error, 'imGovernance.unavailable')}
        />
      ) : null}
      {uncertain ? <GovernanceNotice message={t('imGovernance.device.uncertain')} /> : null}
      {state === 'verification_required' ? (
        <GovernanceButton
          label={t('imGovernance.device.verifyAction')}
          disabled={!fresh || !device.canVerify || !signingAddress || busy || uncertain}
          onPress={onVerify}
        />
      ) : null}
      {RECOVERABLE.includes(state) ? (
        <GovernanceButton
          label={t('imGovernance.device.recovery')}
          onPress={() => router.push('/config/security-account')}
        />
      ) : null}
      <GovernanceButton
        label={t(uncertain ? 'imGovernance.checkOriginal' : 'imGovernance.refresh')}
        disabled={loading || busy}
        onPress={() => void controller.reload()}
      />
    </ScrollView>
  );
}

/**
 * Tells how long is left by the service's time, not the phone's. With 90,000 ms remaining it
 * counts down; at 0 it says that the end is being confirmed, since the state stays 'waiting' until
 * a read brings another one.
 */
function WaitingNotice({ until, now }: { until: string | undefined; now: number }) {
  const t = useT();
  const remaining = governanceRemaining(until, now);
  // Undefined is kept apart from 0: there is then no period to count, whereas 0 means that it has
  // run out.
  if (remaining === undefined) {
    return <GovernanceNotice message={t('imGovernance.device.waitingUnconfirmed')} />;
  }
  const message =
    remaining > 0
      ? t('imGovernance.countdown', { ...governanceCountdown(remaining) })
      : t('imGovernance.device.confirmingMaturity');
  return <GovernanceNotice message={message} />;
}
