const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { withNativeWind } = require('nativewind/metro');

const config = getDefaultConfig(__dirname);

// Transformed modules stay in a cache with the build settings and the app's version written into them.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([settings.sort(), require('./app.json')]);

// SQLite runs as WebAssembly in the browser.
config.resolver.assetExts.push('wasm');

config.resolver.resolveRequest = (context, name, platform) => {
  const replacement = replacementOf(name, platform === 'web' && !context.dev);
  return replacement
    ? { type: 'sourceFile', filePath: path.join(__dirname, replacement) }
    : context.resolveRequest(context, name, platform);
};

function replacementOf(name, isBrowserBuild) {
  // The browser build fetches most pages when they are opened; while developing they are all there.
  if (isBrowserBuild && name === 'expo-router/_ctx') return 'routes.web.ts';
  const isOpenBuild = process.env.OPEN_BUILD === 'true';
  return isOpenBuild && name.endsWith('/realtimeApiOrigin')
    ? 'tools/web/openRealtimeApiOrigin.ts'
    : undefined;
}

config.transformer.getTransformOptions = async () => ({
  transform: { inlineRequires: true },
});

module.exports = withNativeWind(config, { input: './global.css', inlineRem: false });
