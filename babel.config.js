module.exports = (api) => {
  const testing = api.env('test');
  return {
    presets: [['babel-preset-expo', { jsxImportSource: 'nativewind' }], 'nativewind/babel'],
    plugins: testing ? [dynamicImportsAsRequire] : [],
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
