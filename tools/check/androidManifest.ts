/** Why the app asks for each permission; one that isn't here must be blocked in app.json. */
const USED_PERMISSIONS: Readonly<Record<string, string>> = {
  CAMERA: 'scanning addresses and payment codes',
  INTERNET: 'chains and the backend',
  MODIFY_AUDIO_SETTINGS: 'the microphone for web pages, which Android refuses without it',
  POST_NOTIFICATIONS: 'news of payments and messages',
  RECORD_AUDIO: 'voice messages in chats; calls on web pages, each of which has to ask',
  REQUEST_INSTALL_PACKAGES: 'installing new versions of the app, each confirmed by its user',
  USE_BIOMETRIC: 'unlocking the wallet',
  USE_FINGERPRINT: 'unlocking the wallet, before Android 9',
  VIBRATE: 'feedback on a scan',
  WRITE_EXTERNAL_STORAGE: 'saving payment codes, pictures and films, before Android 10',
};

/** What is wrong with the manifest of the generated Android project. */
export function findManifestFaults(manifest: string): string[] {
  const faults: string[] = [];
  for (const [element] of manifest.matchAll(/<uses-permission[^>]*>/g)) {
    const name = /android:name="(?:[\w.]+\.)?(\w+)"/.exec(element)?.[1] ?? element;
    const asked = !element.includes('tools:node="remove"');
    if (asked && !(name in USED_PERMISSIONS)) {
      faults.push(
        `The app asks for ${name}: say why in androidManifest.ts, or block it in app.json`,
      );
    }
  }
  if (!manifest.includes('android:allowBackup="false"')) {
    faults.push('Backups are on: wallets would leave the phone with them');
  }
  return faults;
}
