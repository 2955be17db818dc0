/*
 * Answers what React Native and Expo ask about the phone itself: constants, screen size, look,
 * accessibility, feature flags, idle work and view configurations. The service returns one table
 * for turbo modules and one for Expo modules, built from the run's specs, device, timers and
 * report. Many answers are fixed or do nothing. The live ones read the device when they are
 * called, add to its spoken texts, start timers or pass errors to the report. Screen figures all
 * derive from SCREEN, so the window, the status bar height and the safe area agree with each
 * other.
 */
import type { Service } from '../NativeSide';
import { SCREEN } from '../screen';

const ignore = () => undefined;

/** What React Native asks of any phone. */
export const system: Service = ({ specs, device, timers, report }) => {
  // Flag names come from the specs, so a flag added there gets an answer with no change here.
  // Without that module in the specs the list is empty. Boolean flags answer false, all others 0.
  const flags = Object.entries(specs.turbo.NativeReactNativeFeatureFlagsCxx?.methods ?? {});
  // Physical pixels, left unrounded: 411 * 2.625 = 1078.875 wide and 890 * 2.625 = 2336.25 high,
  // at 160 * 2.625 = 420 dots per inch.
  const window = {
    width: SCREEN.width * SCREEN.scale,
    height: SCREEN.height * SCREEN.scale,
    scale: SCREEN.scale,
    fontScale: 1,
    densityDpi: 160 * SCREEN.scale,
  };
  // Stays in density-independent pixels, unlike the window above, because the insets it is handed
  // out with use that unit too.
  const frame = { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height };
  // Calls back at once, before the method that asked has returned.
  const tellNo = (done: (isOn: boolean) => void) => done(false);
  return {
    turbo: {
      PlatformConstants: {
        getConstants: () => ({
          Version: 35,
          Release: '15',
          Serial: 'unknown',
          Fingerprint: 'trial',
          Model: 'Trial',
          Manufacturer: 'Trial',
          Brand: 'trial',
          isTesting: false,
          reactNativeVersion: { major: 0, minor: 86, patch: 3, prerelease: null },
          uiMode: 'normal',
        }),
      },
      DeviceInfo: {
        getConstants: () => ({
          Dimensions: { windowPhysicalPixels: window, screenPhysicalPixels: window },
          isEdgeToEdge: true,
        }),
      },
      I18nManager: {
        // The locale takes an underscore where the device's language has a hyphen: "en-US" becomes
        // "en_US".
        getConstants: () => ({
          isRTL: false,
          doLeftAndRightSwapInRTL: true,
          localeIdentifier: device.language.replace('-', '_'),
        }),
      },
      SourceCode: { getConstants: () => ({ scriptURL: 'assets://index.android.bundle' }) },
      Appearance: { getColorScheme: () => device.look, setColorScheme: ignore },
      AccessibilityInfo: {
        isReduceMotionEnabled: tellNo,
        isTouchExplorationEnabled: tellNo,
        isAccessibilityServiceEnabled: tellNo,
        isInvertColorsEnabled: tellNo,
        isHighTextContrastEnabled: tellNo,
        isGrayscaleEnabled: tellNo,
        announceForAccessibility: (text: string) => device.spoken.push(text),
        setAccessibilityFocus: ignore,
      },
      StatusBarManager: {
        getConstants: () => ({ HEIGHT: SCREEN.insets.top, DEFAULT_BACKGROUND_COLOR: 0 }),
        setStyle: ignore,
        setTranslucent: ignore,
        setHidden: ignore,
        setColor: ignore,
      },
      NativeReactNativeFeatureFlagsCxx: Object.fromEntries(
        flags.map(([name, { returns }]) => [name, () => (returns === 'Boolean' ? false : 0)]),
      ),
      NativeMicrotasksCxx: {
        // The callback waits until the running code has finished. If it throws, the promise
        // rejects and the caller of queueMicrotask sees nothing.
        queueMicrotask: (callback: () => void) => {
          Promise.resolve().then(callback);
        },
      },
      NativeIdleCallbacksCxx: {
        // Starts after 50 ms and reports 40 ms left however long the callback has been running.
        // The id from timers.start is what cancelIdleCallback hands back to timers.stop.
        requestIdleCallback: (callback: (deadline: object) => void) =>
          timers.start(() => callback({ didTimeout: false, timeRemaining: () => 40 }), 50),
        cancelIdleCallback: (id: unknown) => timers.stop(id),
      },
      NativePerformanceCxx: { now: () => device.uptime(), reportMark: ignore },
      ExceptionsManager: { reportException: (data: object) => report.add(data) },
      SoundManager: { playTouchSound: ignore },
      RNCSafeAreaContext: {
        getConstants: () => ({ initialWindowMetrics: { insets: SCREEN.insets, frame } }),
      },
      BlobModule: {
        getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
        addNetworkingHandler: ignore,
        createFromParts: ignore,
        release: ignore,
      },
    },
    expo: {
      Core: {
        expoModulesCoreVersion: { version: '57.0.0', major: 57, minor: 0, patch: 0 },
        cacheDir: 'file:///data/cache/',
        documentsDir: 'file:///data/files/',
        uuidv4: () => globalThis.crypto.randomUUID(),
        installOnUIRuntime: ignore,
        // Without a view name the module's first view counts. An unknown module, or one without
        // views, gives null. An event "onLoad" is listed as "topLoad" with "onLoad" as its
        // registration name.
        getViewConfig: (module: string, view?: string) => {
          const views = specs.expo[module]?.views ?? {};
          const found = view ? views[view] : Object.values(views)[0];
          if (!found) return null;
          const { properties, events } = found;
          return {
            validAttributes: Object.fromEntries(properties.map((name) => [name, true])),
            directEventTypes: Object.fromEntries(
              events.map((name) => [name.replace(/^on/, 'top'), { registrationName: name }]),
            ),
          };
        },
      },
      ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: ignore },
    },
  };
};
