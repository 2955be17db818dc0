/** Why the app asks for each permission; one that isn't here must be blocked in app.json. */
const USED_PERMISSIONS: Readonly<Record<string, string>> = {
  ACCESS_NETWORK_STATE: 'calls that follow the phone from one network to another',
  BLUETOOTH: 'calls on wireless headphones, before Android 12',
  BLUETOOTH_CONNECT: 'calls on wireless headphones; asked for at the first call',
  CAMERA: 'scanning addresses and payment codes; calls with video',
  INTERNET: 'chains and the backend',
  MODIFY_AUDIO_SETTINGS: 'the microphone for web pages, which Android refuses without it',
  POST_NOTIFICATIONS: 'news of payments and messages',
  RECORD_AUDIO: 'calls and voice messages; calls on web pages, each of which has to ask',
  REQUEST_INSTALL_PACKAGES: 'installing new versions of the app, each confirmed by its user',
  USE_BIOMETRIC: 'unlocking the wallet',
  USE_FINGERPRINT: 'unlocking the wallet, before Android 9',
  VIBRATE: 'feedback on a scan; calls that come in',
  WAKE_LOCK: 'calls that go on while the screen is off',
  WRITE_EXTERNAL_STORAGE: 'saving payment codes, pictures and films, before Android 10',
};

/** What is wrong with the manifest of the generated Android project. */
export function findManifestFaults(manifest: string): string[] {
  const faults: string[] = [];
  // The pattern also runs over line breaks, so an element written on several lines is found.
  for (const [element] of manifest.matchAll(/<uses-permission[^>]*>/g)) {
    // Keeps the last part of the name: android.permission.CAMERA gives CAMERA. An element without
    // a readable name is reported whole, since no key of the table looks like that.
    const name = /android:name="(?:[\w.]+\.)?(\w+)"/.exec(element)?.[1] ?? element;
    // This marker makes the manifest merger drop the permission, also when a library brings it in,
    // so the app doesn't ask for it.
    const asked = !element.includes('tools:node="remove"');
    if (asked && !(name in USED_PERMISSIONS)) {
      faults.push(
        `The app asks for ${name}: say why in androidManifest.ts, or block it in app.json`,
      );
    }
  }
  // Android takes a missing attribute as true, so only an explicit false passes.
  if (!manifest.includes('android:allowBackup="false"')) {
    faults.push('Backups are on: wallets would leave the phone with them');
  }
  return faults;
}
