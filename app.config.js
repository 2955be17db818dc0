const { relative, resolve } = require('node:path');

/** What Android draws text in. Each face tells its weight, which Chinese and Thai glyphs follow. */
const FONT_WEIGHTS = {
  'IBMPlexSans-Light': 300,
  'IBMPlexSans-Regular': 400,
  'IBMPlexSans-Medium': 500,
  'IBMPlexSans-SemiBold': 600,
  'IBMPlexSans-Bold': 700,
  'IBMPlexMono-Regular': 400,
  'IBMPlexMono-Medium': 500,
  'IBMPlexMono-SemiBold': 600,
  'IBMPlexMono-Bold': 700,
};

const fonts = Object.entries(FONT_WEIGHTS).map(([fontFamily, weight]) => ({
  fontFamily,
  fontDefinitions: [{ path: `./assets/fonts/${fontFamily}.ttf`, weight }],
}));

const {
  /** Each release needs a higher one than the last; without it the version gives it. */
  BUILD_NUMBER: buildNumber,
  /** Development and test builds name their update channel, which turns the development log on. */
  UPDATE_CHANNEL: updateChannel,
  /** Serves new code to installed apps; without it they get new packages only. */
  UPDATES_URL: updatesUrl,
  /** The certificate (PEM) that new code must be signed for. */
  UPDATES_CERTIFICATE: updatesCertificate,
  /** The Android push service's settings for this app; without them it registers for no pushes. */
  GOOGLE_SERVICES_FILE: googleServicesFile,
  /** Under which the platform's push service knows the app; test builds use that service. */
  PUSH_PROJECT_ID: pushProjectId,
} = process.env;

// Whoever could slip in an update would hold everybody's keys; only test builds take that risk.
const isUpdateProven = updatesUrl?.startsWith('https://') && updatesCertificate;
if (updatesUrl && !isUpdateProven && !updateChannel) {
  throw new Error('UPDATES_URL must begin with https:// and needs an UPDATES_CERTIFICATE');
}

const updates = {
  url: updatesUrl,
  ...(updatesCertificate && {
    // The build joins the path to the project's folder, even an absolute one.
    codeSigningCertificate: relative(__dirname, resolve(__dirname, updatesCertificate)),
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
  }),
  // The app itself asks, when it suits its user.
  checkAutomatically: 'NEVER',
  requestHeaders: updateChannel ? { 'expo-channel-name': updateChannel } : {},
};

/** 2.6.0 becomes 20600. */
const toBuildNumber = (version) =>
  version.split('.').reduce((number, part) => number * 100 + Number(part), 0);

module.exports = ({ config }) => ({
  ...config,
  android: {
    ...config.android,
    versionCode: Number(buildNumber) || toBuildNumber(config.version),
    googleServicesFile,
  },
  plugins: [...config.plugins, ['expo-font', { android: { fonts } }]],
  runtimeVersion: { policy: 'appVersion' },
  updates: updatesUrl ? updates : { enabled: false },
  extra: {
    ...config.extra,
    updateChannel,
    androidPushEnabled: Boolean(googleServicesFile),
    eas: { projectId: pushProjectId },
  },
});
