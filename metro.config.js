const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { withNativeWind } = require('nativewind/metro');

const config = getDefaultConfig(__dirname);

// Transformed modules stay in a cache with the build settings and the app's version written into them.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([settings.sort(), require('./app.json')]);

// SQLite runs as WebAssembly in the browser.
config.resolver.assetExts.push('wasm');

// The browser build fetches most pages when they are opened; while developing they are all there.
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && !context.dev && name === 'expo-router/_ctx'
    ? { type: 'sourceFile', filePath: path.join(__dirname, 'routes.web.ts') }
    : context.resolveRequest(context, name, platform);

config.transformer.getTransformOptions = async () => ({
  transform: { inlineRequires: true },
});

module.exports = withNativeWind(config, { input: './global.css', inlineRem: false });
