import { type NativeStackNavigationOptions, Stack } from 'expo-router';
import { useWindowDimensions } from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { useSettingsMenuTypography } from './useSettingsMenuTypography';

export interface SecondPageHeaderProps {
  title: string;
  headerLeft?: NativeStackNavigationOptions['headerLeft'];
  headerRight?: NativeStackNavigationOptions['headerRight'];
}

const BACK_BUTTON_WIDTH = 44;
/** Of two words, before they grow with the text size. */
const TEXT_BUTTON_WIDTH = 110;

/** Sets the stack header of a settings page. */
export function SecondPageHeader({ title, headerLeft, headerRight }: SecondPageHeaderProps) {
  const { headerTitleStyle } = useSettingsMenuTypography();
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  // In the middle, the title would meet a button beside it.
  const isTight = headerRight !== undefined && width / fontScale < 360;
  const titleWidth = width - BACK_BUTTON_WIDTH - TEXT_BUTTON_WIDTH * fontScale;
  return (
    <Stack.Screen
      options={{
        title,
        headerTitleStyle,
        ...(isTight && {
          headerTitleAlign: 'left',
          headerTitleStyle: { ...headerTitleStyle, maxWidth: titleWidth },
        }),
        ...(headerLeft && { headerLeft }),
        ...(headerRight && { headerRight }),
      }}
    />
  );
}
