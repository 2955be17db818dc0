/*
 * Runs findManifestFaults on one manifest: a listed permission and a removed one pass, while an
 * unlisted permission and the backup are reported, in that order.
 */
import { findManifestFaults } from './androidManifest';

test('only a permission without a use and a backup are faults', () => {
  const manifest = `
    <uses-permission android:name="android.permission.CAMERA"/>
    <uses-permission android:name="android.permission.RECORD_AUDIO" tools:node="remove"/>
    <uses-permission android:name="android.permission.READ_SMS"/>
    <application android:allowBackup="true">`;
  expect(findManifestFaults(manifest)).toEqual([
    expect.stringContaining('READ_SMS'),
    expect.stringContaining('Backups are on'),
  ]);
});
