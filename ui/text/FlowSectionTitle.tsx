/*
 * Draws a section heading in the bold sans face, coloured from the theme. It goes straight to
 * React Native's text and turns the system's font scaling off, so its 22 points hold whatever the
 * user prefers. The accent is nested inside the title's own text, so that both wrap as one run.
 */
import type { ReactNode } from 'react';
import { Text as PlatformText, type StyleProp, type TextStyle } from 'react-native';
import { useBrandTokens, useTextTokens } from '../theme/themeContext';
import { getFontFaceStyle, PlexScansWeightMap } from './fontFaces';

export const FLOW_SECTION_TITLE_TEXT_STYLE: TextStyle = {
  ...getFontFaceStyle(PlexScansWeightMap.bold, '700'),
  fontSize: 22,
  lineHeight: 28,
  letterSpacing: 0,
  includeFontPadding: false,
};

interface FlowSectionTitleProps {
  children: ReactNode;
  /** Follows the title on its line, in the accent colour. */
  accent?: ReactNode;
  /**
   * Comes last for the title, so it can replace size or colour; the accent sets its own again.
   */
  style?: StyleProp<TextStyle>;
}

/** A title of fixed size: it does not follow the font preferences. */
export function FlowSectionTitle({ children, accent, style }: FlowSectionTitleProps) {
  const brand = useBrandTokens();
  const text = useTextTokens();
  return (
    <PlatformText
      accessibilityRole="header"
      allowFontScaling={false}
      style={[FLOW_SECTION_TITLE_TEXT_STYLE, { color: text.primary }, style]}
    >
      {children}
      {accent ? (
        <PlatformText style={[FLOW_SECTION_TITLE_TEXT_STYLE, { color: brand.primaryBorder }]}>
          {accent}
        </PlatformText>
      ) : null}
    </PlatformText>
  );
}
