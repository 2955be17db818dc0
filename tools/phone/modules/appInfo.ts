/*
 * Answers what the app asks about its package, the device and the locale. Nearly all of it is
 * fixed, so that runs don't differ by the machine they run on. The version and the manifest come
 * from the project's own configuration, and the language from the device.
 */
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { projectRoot } from '../../paths';
import type { Service } from '../NativeSide';
import { SCREEN } from '../screen';

/** What the package and the phone say of themselves. */
export const appInfo: Service = ({ device }) => {
  // Read once for both uses below, so the manifest and the native version agree.
  const config = readAppConfig();
  return {
    expo: {
      ExponentConstants: {
        sessionId: 'trial',
        executionEnvironment: 'bare',
        statusBarHeight: SCREEN.insets.top,
        deviceName: 'Trial',
        systemFonts: [],
        systemVersion: '15',
        manifest: JSON.stringify(config),
        platform: { android: {} },
      },
      ExpoApplication: {
        applicationName: 'Zanthorel',
        applicationId: 'com.tovak515.zantwallet',
        nativeApplicationVersion: config.version,
        nativeBuildVersion: '1',
        androidId: '0123456789abcdef',
        // A plain value will do: where the spec calls the function async, createFunction makes a
        // promise of it.
        getInstallationTimeAsync: () => 1.7e12,
        getLastUpdateTimeAsync: () => 1.7e12,
      },
      ExpoDevice: {
        isDevice: true,
        brand: 'trial',
        manufacturer: 'Trial',
        modelName: 'Trial',
        deviceName: 'Trial',
        designName: 'trial',
        productName: 'trial',
        deviceYearClass: 2024,
        totalMemory: 8e9,
        osName: 'Android',
        osVersion: '15',
        osBuildId: 'trial',
        osInternalBuildId: 'trial',
        osBuildFingerprint: 'trial',
        platformApiLevel: 35,
        supportedCpuArchitectures: ['arm64-v8a'],
        deviceType: 1,
      },
      ExpoLocalization: {
        // A function, so a language changed on the device shows at the next call. The code is the
        // first two letters of the tag: "en-US" gives "en".
        getLocales: () => [
          {
            languageTag: device.language,
            languageCode: device.language.slice(0, 2),
            regionCode: 'US',
            textDirection: 'ltr',
            decimalSeparator: '.',
            digitGroupingSeparator: ',',
          },
        ],
        getCalendars: () => [
          { calendar: 'gregory', timeZone: 'UTC', uses24hourClock: true, firstWeekday: 1 },
        ],
      },
    },
  };
};

/** The app's configuration, as the build packs it. */
function readAppConfig(): { version: string } {
  // Resolves from the project's package.json, so the configuration is read by the Expo version
  // that the app itself depends on.
  const load = createRequire(join(projectRoot, 'package.json'));
  const { getConfig } = load('expo/config') as {
    getConfig(root: string, options: object): { exp: { version: string } };
  };
  // The public form leaves out what Expo doesn't want shipped within an app.
  const options = { isPublicConfig: true, skipSDKVersionRequirement: true };
  return getConfig(projectRoot, options).exp;
}
