/*
 * Offers pages the clipboard, the microphone and camera permissions, and the saving of a QR
 * picture. Parameters of the wrong type throw, and a web view can have one save under way at a
 * time.
 */
import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import { clipboard } from '@/platform/clipboard/clipboard';
import { createBridgeError } from '../../scripts/bridgeError';
import { saveMarudoQrImage } from '../images/saveMarudoQrImage';
import type { PageCall, TrustedPageMethods } from '../trustedPageMethod';

/** The phone's own services. */
export const phoneMethods: TrustedPageMethods = {
  copyText: { run: copyText },
  requestMediaPermissions: { run: requestMediaPermissions },
  saveMarudoQrImage: { capability: 'qr-image', run: saveQrImage },
};

async function copyText({ params: { text } }: PageCall): Promise<true> {
  if (typeof text !== 'string') throw createBridgeError('Invalid clipboard text', -32602);
  await clipboard.write(text);
  return true;
}

/**
 * An empty request asks for the microphone alone. Null isn't replaced by a default and throws.
 */
function requestMediaPermissions({ params: { audio = true, video = false } }: PageCall) {
  if (typeof audio !== 'boolean' || typeof video !== 'boolean') {
    throw createBridgeError('Invalid media permission request', -32602);
  }
  return requestMediaCapturePermissions({ microphone: audio, camera: video });
}

/** The views that save a picture now, each by the web view that it holds. */
const savingViews = new WeakSet<object>();

async function saveQrImage({ params, scope, getScope, host }: PageCall) {
  // No wait lies between this test and the entry below, so two calls from one view can't both
  // pass.
  if (savingViews.has(host.webviewRef)) {
    throw createBridgeError('Image save already in progress', -32000);
  }
  savingViews.add(host.webviewRef);
  try {
    return await saveMarudoQrImage(params, () => getScope() === scope);
  } finally {
    // Runs after a failure too; otherwise the view could not save again.
    savingViews.delete(host.webviewRef);
  }
}
