module.exports = (api) => {
  const testing = api.env('test');
  const inBrowser = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { jsxImportSource: 'nativewind' }], 'nativewind/babel'],
    plugins: [
      ...(testing ? [dynamicImportsAsRequire] : []),
      // Animations run on a thread of their own on the phone alone, which takes a copy of their code.
      ...(inBrowser ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
    ],
  };
};

/** Node runs tests without support for `import()`; this lets the module transform rewrite it. */
function dynamicImportsAsRequire() {
  return {
    pre(file) {
      file.set('@babel/plugin-proposal-dynamic-import', '7.0.0');
    },
  };
}
