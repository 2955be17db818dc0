/*
 * Joins the enrolment controller to its view and its dialogs. A press on verify first opens a
 * confirmation that names the signing address, and only confirming it calls the controller's
 * verify. While there is no value, ImScreenState says why and offers a reload.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';
import { useNativeImConfirmation } from '../../../messaging-kit/useNativeImConfirmation';
import { DeviceStatus } from './DeviceStatus';
import {
  type GovernanceDeviceController,
  useGovernanceDeviceAuthorization,
} from './useGovernanceDeviceAuthorization';

/** This phone's enrolment, with its dialogs. */
export function GovernanceDevice() {
  const t = useT();
  const controller = useGovernanceDeviceAuthorization();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const { value, loading, verify, reload, dialog } = controller;
  const askToVerify = () =>
    showNativeImConfirmation({
      title: t('imGovernance.device.verifyTitle'),
      message: t('imGovernance.device.confirm', { address: value?.signingAddress ?? '' }),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('imGovernance.device.verifyAction'),
      destructive: false,
      onConfirm: () => void verify(),
    });
  // Both dialogs stand outside the choice between status and empty screen, so they stay mounted
  // when the value comes or goes.
  return (
    <>
      {value ? (
        <DeviceStatus device={value} controller={controller} onVerify={askToVerify} />
      ) : (
        <ImScreenState
          loading={loading}
          message={t(whyNothing(controller))}
          onRetry={() => void reload()}
        />
      )}
      {dialog}
      {confirmationDialog}
    </>
  );
}

/**
 * The version is looked at before loading, because without version 1 the controller gives no value
 * however a read ends. With null and loading true the answer is still capabilitiesUnknown.
 */
function whyNothing({ governanceVersion, loading }: GovernanceDeviceController): MessageKey {
  if (governanceVersion === 0) return 'imGovernance.legacyUnavailable';
  if (governanceVersion === null) return 'imGovernance.capabilitiesUnknown';
  return loading ? 'imGovernance.loading' : 'imGovernance.unavailable';
}
