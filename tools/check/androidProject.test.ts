/*
 * Starts from texts without a fault and spoils one thing per row. Each row must give exactly one
 * fault, so no change may trip two checks.
 */
import { findProjectFaults } from './androidProject';

/**
 * Holds just the fragments that findProjectFaults searches for; a new check there needs its
 * fragment here.
 */
const SOUND = {
  manifest: `
    <uses-permission android:name="android.permission.CAMERA"/>
    <uses-permission android:name="android.permission.RECORD_AUDIO" tools:node="remove"/>
    <application android:allowBackup="false">
    <meta-data android:name="expo.modules.notifications.default_notification_icon"/>
    <activity android:theme="@style/Theme.App.SplashScreen">`,
  styles: '<item name="windowSplashScreenAnimatedIcon">',
  activity: 'SplashScreenManager.registerOnActivity(this)',
  build: 'versionCode 10600',
};

test.each([
  ['a permission without a use', { manifest: `${SOUND.manifest}<uses-permission X.READ_SMS/>` }],
  ['a backup', { manifest: SOUND.manifest.replace('"false"', '"true"') }],
  ['no notification icon', { manifest: SOUND.manifest.replace('notification_icon', '') }],
  ['nothing that holds the start picture', { activity: '' }],
  ['no start picture', { styles: '' }],
  ['the first build number', { build: 'versionCode 1\n' }],
])('%s is a fault', (_, change) => {
  // Shows in each row that the single fault below comes from the change alone.
  expect(findProjectFaults(SOUND)).toEqual([]);
  expect(findProjectFaults({ ...SOUND, ...change })).toHaveLength(1);
});
