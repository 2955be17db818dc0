import { updateClientProfile } from '@/api/wallet-core/clientReports';
import { useAppStore } from '@/wallet/store/appStore';
import type { ClientRuntimeContext } from '../clientRuntimeContext';
import { clearOtaNotifications, flushOtaNoticeReads } from '../otaNotice';
import { readPushRegistrationIdentity, revokePushRegistration } from '../push/pushToken';
import { ensureAndroidPushAvailability, retryPushRegistration } from '../pushRegistration';
import { reportAs } from '../reportAs';

/** Tells the server of this installation, and whether and for whom pushes may come. */
export async function refreshClientRegistration(
  context: ClientRuntimeContext,
  identity: string,
): Promise<void> {
  await updateClientProfile(context).catch(reportAs('update_client_profile'));
  await clearOtaNotifications().catch(reportAs('clear_ota_notifications'));
  await flushOtaNoticeReads().catch(reportAs('flush_ota_reads'));
  if (!ensureAndroidPushAvailability()) return;
  // At start the wallets are still being loaded: that is no reason to take the token back.
  if (!identity && useAppStore.getState().isInitWallet) return;
  const isAllowed = context.notificationPermission === 'granted' && context.pushEnabled;
  if (identity && isAllowed) {
    await retryPushRegistration(identity, context);
  } else if (readPushRegistrationIdentity() !== null) {
    const operation = identity
      ? 'disable_ungranted_push_registration'
      : 'revoke_missing_push_registration';
    await revokePushRegistration().catch(reportAs(operation));
  }
}
