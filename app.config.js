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

/** Development and test builds name their update channel, which turns the development log on. */
module.exports = ({ config }) => ({
  ...config,
  plugins: [...config.plugins, ['expo-font', { android: { fonts } }]],
  extra: { ...config.extra, updateChannel: process.env.UPDATE_CHANNEL },
});
