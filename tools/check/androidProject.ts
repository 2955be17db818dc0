/*
 * Searches the generated Android project for faults in its settings. readAndroidProject loads four
 * files as text, and findProjectFaults looks for fragments in them without parsing, so it works on
 * short literal texts too. Permission faults come first, then one message for each check that
 * fails; an empty list means that all checks hold.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Texts of the generated Android project. */
export type AndroidProject = { manifest: string; styles: string; activity: string; build: string };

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

/**
 * The activity lies in a folder named after the package: com.example.app becomes com/example/app.
 * A file that can't be read throws here, so it never turns into a fault in the list.
 */
export function readAndroidProject(folder: string, packageName: string): AndroidProject {
  const read = (path: string) => readFileSync(join(folder, 'app', path), 'utf8');
  return {
    manifest: read('src/main/AndroidManifest.xml'),
    styles: read('src/main/res/values/styles.xml'),
    activity: read(`src/main/java/${packageName.replaceAll('.', '/')}/MainActivity.kt`),
    build: read('build.gradle'),
  };
}

/** What nobody would see before a phone shows it. */
export function findProjectFaults({ manifest, styles, activity, build }: AndroidProject): string[] {
  // Each pair is a condition that must hold and the message for when it doesn't; flatMap drops the
  // pairs that hold. The word boundary in the last pattern matters: "versionCode 1" is a fault,
  // while in "versionCode 10600" another digit follows the 1 and it passes.
  return [
    ...findPermissionFaults(manifest),
    ...[
      [
        manifest.includes('android:allowBackup="false"'),
        'Backups are on: wallets would leave the phone with them',
      ],
      [
        activity.includes('SplashScreenManager.registerOnActivity(this)'),
        'Nothing holds the start picture until the app has started',
      ],
      [
        styles.includes('windowSplashScreenAnimatedIcon') &&
          manifest.includes('android:theme="@style/Theme.App.SplashScreen"'),
        'The start picture isn’t the app’s',
      ],
      [
        manifest.includes('expo.modules.notifications.default_notification_icon'),
        'Notifications have no icon: the status bar would show a blank disc',
      ],
      [
        !/versionCode 1\b/.test(build),
        'The build number is 1: phones that have the app refuse this release',
      ],
    ].flatMap(([holds, fault]) => (holds ? [] : [String(fault)])),
  ];
}

function findPermissionFaults(manifest: string): string[] {
  const faults: string[] = [];
  for (const [element] of manifest.matchAll(/<uses-permission[^>]*>/g)) {
    // For android.permission.READ_SMS this gives READ_SMS. Without a match the whole element
    // stands in for the name, so an entry that can't be read is reported rather than skipped.
    const name = /android:name="(?:[\w.]+\.)?(\w+)"/.exec(element)?.[1] ?? element;
    // An element with this marker takes the permission out of the merged manifest, so it needs no
    // reason in the table.
    const asked = !element.includes('tools:node="remove"');
    if (asked && !(name in USED_PERMISSIONS)) {
      faults.push(
        `The app asks for ${name}: say why in androidProject.ts, or block it in app.json`,
      );
    }
  }
  return faults;
}
