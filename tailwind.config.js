/** @type {import('tailwindcss').Config} */
module.exports = {
  content: [
    './app/**/*.tsx',
    './ui/**/*.{ts,tsx}',
    './shell/**/*.tsx',
    './features/**/*.{ts,tsx}',
    './im/**/*.tsx',
    './wallet/sheets/**/*.tsx',
  ],
  presets: [require('nativewind/preset')],
  theme: { extend: {} },
};
