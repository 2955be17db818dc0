/** A colour token that the theme sets at run time, as three numbers so that classes can add an alpha. */
const token = (name) => `rgb(var(--color-${name}) / <alpha-value>)`;

const tokens = (family, names) =>
  Object.fromEntries(names.map((name) => [name, token(`${family}-${name}`)]));

/** Font size and line height in rem, which is 14 points times the user's font scale. */
const textStep = (size, lineHeight) => [`${size}rem`, { lineHeight: `${lineHeight}rem` }];

/** @type {import('tailwindcss').Config} */
module.exports = {
  darkMode: 'class',
  content: [
    './app/**/*.tsx',
    './ui/**/*.{ts,tsx}',
    './shell/**/*.tsx',
    './features/**/*.{ts,tsx}',
    './frame/**/*.tsx',
    './payments/**/*.tsx',
    './wallet/sheets/**/*.tsx',
  ],
  presets: [require('nativewind/preset')],
  theme: {
    extend: {
      colors: {
        'background-0': token('background-0'),
        brand: tokens('brand', [
          'gradient-from',
          'gradient-to',
          'on-gradient',
          'cancel-surface',
          'cancel-text',
          'disabled-surface',
          'disabled-text',
          'page-bg',
          'primary-border',
          'accent',
          'muted-description',
          'safety-card-surface',
          'safety-card-border',
          'warning-accent',
          'warning-text',
          'action-surface',
          'action-icon',
        ]),
        fg: tokens('fg', ['primary', 'secondary', 'muted', 'inverse']),
        typography: { 100: token('fg-primary'), 700: token('fg-primary') },
        error: { 500: token('error-500') },
        success: { 500: token('success-500') },
        warning: { 500: token('brand-warning-accent') },
      },
      // NativeWind knows a hairline on phones only.
      borderWidth: process.env.NATIVEWIND_OS === 'web' ? { hairline: '1px' } : {},
      fontFamily: {
        body: ['IBMPlexSans-Regular'],
        heading: ['IBMPlexSans-SemiBold'],
        mono: ['IBMPlexMono-Regular'],
      },
      fontSize: {
        '2xs': [`${10 / 14}rem`, { lineHeight: '1rem' }],
        xs: textStep(0.75, 1),
        sm: textStep(0.875, 1.25),
        base: textStep(1, 1.5),
        lg: textStep(1.125, 1.75),
        xl: textStep(1.25, 1.75),
        '2xl': textStep(1.5, 2),
        '3xl': textStep(1.875, 2.25),
        '4xl': textStep(2.25, 2.5),
        '5xl': textStep(3, 3),
        '6xl': textStep(3.75, 3.75),
      },
    },
  },
};
