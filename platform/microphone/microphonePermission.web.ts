import { readBrowserPermission } from '@/platform/permission/browserPermission';
import type { Permission } from '@/platform/permission/types';

const read = () => readBrowserPermission('microphone');

export const microphonePermission: Permission = {
  read,
  request: async () => {
    // Opening the microphone is the only way to make a browser ask.
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true }).catch(() => null);
    for (const track of stream?.getTracks() ?? []) track.stop();
    return read();
  },
};
