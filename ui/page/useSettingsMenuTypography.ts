/*
 * Computes sizes from the base metrics, the font scale and the weight preference, and returns them
 * as plain numbers and styles. Lengths are rounded to whole points. The results are already
 * scaled, so giving `rowStyle` to `ListItem`, which scales its style itself, would apply the font
 * scale twice.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { useFontScale, useFontWeightPreference } from '@/ui/text/fontContexts';
import { getFontFaceStyle } from '@/ui/text/fontFaces';
import { getFontWeightForPreference } from '@/ui/text/fontWeight';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import {
  SETTINGS_MENU_ICON_BOX_SIZE,
  SETTINGS_MENU_ICON_RADIUS,
  SETTINGS_MENU_ICON_SIZE,
  SETTINGS_MENU_NAME_TEXT_STYLE,
  SETTINGS_MENU_ROW_MIN_HEIGHT,
  SETTINGS_MENU_ROW_PADDING_HORIZONTAL,
  SETTINGS_MENU_ROW_PADDING_VERTICAL,
  SETTINGS_MENU_TITLE_TEXT_STYLE,
} from './settingsMenuMetrics';

export interface SettingsMenuTypography {
  headerTitleStyle: TextStyle;
  inputTextStyle: TextStyle;
  rowStyle: Pick<ViewStyle, 'minHeight' | 'paddingHorizontal' | 'paddingVertical'>;
  iconSize: number;
  iconBoxSize: number;
  iconCornerRadius: number;
}

/** Sizes for what the text components don't scale: headers, fields, rows, icons. */
export function useSettingsMenuTypography(): SettingsMenuTypography {
  const fontScale = useFontScale();
  const preference = useFontWeightPreference();
  const scaled = (size: number) => Math.round(size * fontScale);
  // Passes on the scaled font size and a font face, but not the line height of the base style. The
  // base weight goes through the user's preference before the face is looked up.
  const textStyle = ({
    fontSize,
    fontWeight,
  }: {
    fontSize: number;
    fontWeight: '400' | '500';
  }) => ({
    fontSize: scaled(fontSize),
    ...getFontFaceStyle(undefined, getFontWeightForPreference(fontWeight, preference)),
  });
  // The minimum height is held at the touch target size, so a small font scale can't push it
  // lower. At a scale of 1.3 the base of 64 gives 83.
  return {
    headerTitleStyle: textStyle(SETTINGS_MENU_NAME_TEXT_STYLE),
    inputTextStyle: textStyle(SETTINGS_MENU_TITLE_TEXT_STYLE),
    rowStyle: {
      minHeight: Math.max(MIN_TOUCH_TARGET_SIZE, scaled(SETTINGS_MENU_ROW_MIN_HEIGHT)),
      paddingHorizontal: scaled(SETTINGS_MENU_ROW_PADDING_HORIZONTAL),
      paddingVertical: scaled(SETTINGS_MENU_ROW_PADDING_VERTICAL),
    },
    iconSize: scaled(SETTINGS_MENU_ICON_SIZE),
    iconBoxSize: scaled(SETTINGS_MENU_ICON_BOX_SIZE),
    iconCornerRadius: scaled(SETTINGS_MENU_ICON_RADIUS),
  };
}
