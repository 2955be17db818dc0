import { PermissionsAndroid, Platform } from 'react-native';
import type { Permission, PermissionState } from '@/platform/permission/types';

const CONNECT = PermissionsAndroid.PERMISSIONS.BLUETOOTH_CONNECT;
/** Before Android 12, connected devices need no permission of their own. */
const isAsked = Number(Platform.Version) >= 31;
const GRANTED: PermissionState = { status: 'granted', canAskAgain: false };

async function read(): Promise<PermissionState> {
  return !isAsked || (await PermissionsAndroid.check(CONNECT))
    ? GRANTED
    : { status: 'undetermined', canAskAgain: true };
}

/** To send the sound of a call to headphones. */
export const bluetoothPermission: Permission = {
  read,
  request: async () => {
    if (!isAsked) return GRANTED;
    const answer = await PermissionsAndroid.request(CONNECT);
    if (answer === 'granted') return GRANTED;
    return { status: 'denied', canAskAgain: answer === 'denied' };
  },
};
