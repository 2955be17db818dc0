import { readBrowserPermission } from '@/platform/permission/browserPermission';
import type { Permission } from '@/platform/permission/types';

const read = () => readBrowserPermission('camera');

export const cameraPermission: Permission = {
  read,
  request: async () => {
    // Opening the camera is the only way to make a browser ask.
    const stream = await navigator.mediaDevices.getUserMedia({ video: true }).catch(() => null);
    for (const track of stream?.getTracks() ?? []) track.stop();
    return read();
  },
};
