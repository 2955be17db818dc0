import { captureError } from '@/api/log/captureError';
import { imRequest } from '@/im/requests/imRequest';
import { TRANSPORT_ROOT } from '@/im/requests/transportRequests';
import { isPushEnabledLocally } from './notificationAccess';

/**
 * For phones whose push token the messaging service takes itself. Android phones have none: there the wallet
 * service sends the pushes.
 */

type TokenListener = (token: string) => void;

export async function getNativeIosPushToken(): Promise<string | null> {
  return null;
}

/** Gives a function that ends it, or null where tokens never change. */
export function subscribeNativeIosPushToken(_listener: TokenListener): (() => void) | null {
  return null;
}

export function scheduleNativeImPushTokenSync(): Promise<void> {
  return register(getNativeIosPushToken);
}

export function observeNativeImPushTokenChanges(): (() => void) | null {
  return subscribeNativeIosPushToken((token) => register(async () => token));
}

/** Whether the system shows messages now; it isn't asked while the user has them off in the app. */
export async function ensureNativeImOsNotifications(
  address: string,
  enablePush: (address: string) => Promise<{ readonly permissionGranted: boolean }>,
): Promise<boolean> {
  return isPushEnabledLocally() && (await enablePush(address)).permissionGranted;
}

async function register(readToken: () => Promise<string | null>): Promise<void> {
  try {
    const token = await readToken();
    if (!token) return;
    const json = { platform: 'ios', token };
    await imRequest(`${TRANSPORT_ROOT}/devices`, { method: 'POST', json });
  } catch (error) {
    captureError(error, { operation: 'native_im_ios_push_token' });
  }
}
