/*
 * Compiles real Tailwind classes for Android, registers the result with the styling engine and
 * reads the styles that reach the rendered components. `loadClasses` has to finish before anything
 * is rendered. One test covers a colour from the root theme, an override in a nested scope, text,
 * an icon and a change of the font scale.
 */
import { act, screen } from '@testing-library/react-native';
import postcss from 'postcss';
import { StyleSheet } from 'react-native';
import { registerCSS, setupAllComponents } from 'react-native-css-interop/test';
import tailwind from 'tailwindcss';
import { renderWithUi } from '../testing/renderWithUi';
import { Text } from '../text/Text';
import { ThemeTokenModeProvider, useThemeCssVars } from '../theme/themeContext';
import { Box } from './Box';
import { Icon } from './Icon';
import { setClassFontScale, themeVariables } from './styling';

/**
 * These strings are both the input for Tailwind and the classes of the components; a class absent
 * from that input would get no rule.
 */
const SURFACE = 'bg-brand-cancel-surface border-brand-primary-border/25 p-4';
const TEXT = 'text-sm font-semibold text-fg-primary';

/** Builds the classes as the phone's bundle does. */
async function loadClasses() {
  // Set before the config is loaded, which is why that is a `require` in here and not an import at
  // the top.
  process.env.NATIVEWIND_OS = 'android';
  const content = [{ raw: `${SURFACE} ${TEXT} font-body text-base text-error-500` }];
  const config = require('@/tailwind.config');
  const { css } = await postcss([tailwind({ ...config, content })]).process(
    '@tailwind base; @tailwind components; @tailwind utilities;',
    { from: undefined },
  );
  setupAllComponents();
  // Keeps rem as a unit that is resolved at run time. Inlined, the sizes would no longer follow
  // `setClassFontScale`.
  registerCSS(css, { inlineRem: false });
}

/**
 * A component of its own, since the hook must run below the provider to see the overridden
 * colours.
 */
function Scope() {
  return <Box testID="scope" className={SURFACE} style={themeVariables(useThemeCssVars())} />;
}

const styleOf = (id: string) => StyleSheet.flatten(screen.getByTestId(id).props.style);

test('on the phone, classes follow the colours of their scope and the font scale', async () => {
  await loadClasses();
  renderWithUi(
    <>
      <Box testID="root" className={SURFACE} />
      <ThemeTokenModeProvider mode="light" overrides={{ brand: { cancelSurface: '#010203' } }}>
        <Scope />
      </ThemeTokenModeProvider>
      <Text testID="text" className={TEXT} />
      <Icon as={ColorName} className="text-error-500" />
    </>,
  );
  // At a font scale of 1 one rem is 14, which is the padding of `p-4`; the `/25` of the border
  // becomes an alpha of 0.25.
  expect(styleOf('root')).toMatchObject({
    backgroundColor: 'rgba(246, 246, 246, 1)',
    borderColor: 'rgba(139, 92, 246, 0.25)',
    padding: 14,
  });
  expect(styleOf('scope')).toMatchObject({ backgroundColor: 'rgba(1, 2, 3, 1)' });
  expect(styleOf('text')).toMatchObject({
    color: 'rgba(25, 20, 35, 1)',
    fontFamily: 'IBMPlexSans-SemiBold',
    fontWeight: '600',
    fontSize: 12,
  });
  expect(screen.getByText('rgba(222, 59, 64, 1)', { includeHiddenElements: true })).toBeTruthy();

  // One rem becomes 14 × 18 / 14 = 18, and the mounted box follows without a new render from the
  // test.
  act(() => setClassFontScale(18 / 14));
  expect(styleOf('root')).toMatchObject({ padding: 18 });
});

/**
 * Writes out the colour it is given, so the test can read what `Icon` made of its class.
 */
function ColorName({ color }: { color?: string }) {
  return <Text>{color}</Text>;
}
