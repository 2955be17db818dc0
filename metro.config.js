const { getDefaultConfig } = require('expo/metro-config');
const { withNativeWind } = require('nativewind/metro');

const config = getDefaultConfig(__dirname);

// Transformed modules stay in a cache with the build settings written into them.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

// SQLite runs as WebAssembly in the browser.
config.resolver.assetExts.push('wasm');

config.transformer.getTransformOptions = async () => ({
  transform: { inlineRequires: true },
});

module.exports = withNativeWind(config, { input: './global.css', inlineRem: false });
