import type { TextStyle } from 'react-native';
import { PlexScansWeightMap } from '@/ui/text/fontFaces';

/** The line of amount, symbol and value looks the same on both steps of a transfer. */
export const TOKEN_SEND_AMOUNT_TEXT_STYLE: TextStyle = {
  fontSize: 30,
  lineHeight: 38,
  letterSpacing: -0.4,
};

export const TOKEN_SEND_SYMBOL_TEXT_STYLE: TextStyle = {
  fontSize: 20,
  lineHeight: 26,
  fontFamily: PlexScansWeightMap.bold,
  fontWeight: '700',
  includeFontPadding: false,
  flexShrink: 0,
};

export const TOKEN_SEND_FIAT_TEXT_STYLE: TextStyle = {
  fontSize: 14,
  lineHeight: 19,
  fontWeight: '500',
  flexShrink: 0,
};

export const TOKEN_SEND_AMOUNT_SYMBOL_GAP = 10;

/** The confirmed amount shrinks no further than this to fit its line. */
export const TOKEN_SEND_AMOUNT_MINIMUM_FONT_SCALE = 0.78;
