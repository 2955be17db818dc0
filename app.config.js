/** Development and test builds name their update channel, which turns the development log on. */
module.exports = ({ config }) => ({
  ...config,
  extra: { ...config.extra, updateChannel: process.env.UPDATE_CHANNEL },
});
