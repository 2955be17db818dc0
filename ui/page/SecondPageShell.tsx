import { type NativeStackNavigationOptions, Stack } from 'expo-router';
import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { useFontScale } from '@/ui/text/fontContexts';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { useSettingsMenuTypography } from './useSettingsMenuTypography';

interface SecondPageShellProps extends ScrollViewProps {
  /** Of the scrolling part. */
  ref?: Ref<ScrollView>;
  title: string;
  headerLeft?: NativeStackNavigationOptions['headerLeft'];
  headerRight?: NativeStackNavigationOptions['headerRight'];
  /** Stands still above the scrolling part. */
  topContent?: ReactNode;
  /** Stands still under the scrolling part. */
  bottomContent?: ReactNode;
}

const PADDING = 16;
const BACK_BUTTON_WIDTH = 44;
/** Of two words, before they grow with the text size. */
const TEXT_BUTTON_WIDTH = 110;

/** A page of the settings: title in the stack header, a scrolling body. */
export function SecondPageShell(props: SecondPageShellProps) {
  const {
    title,
    headerLeft,
    headerRight,
    topContent,
    bottomContent,
    contentContainerStyle,
    className,
    children,
    ...rest
  } = props;
  const insets = useSafeAreaInsets();
  const { headerTitleStyle } = useSettingsMenuTypography();
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  // In the middle, the title would meet a button beside it.
  const isTight = headerRight !== undefined && width / fontScale < 360;
  const titleWidth = width - BACK_BUTTON_WIDTH - TEXT_BUTTON_WIDTH * fontScale;
  const paddingBottom = bottomContent ? PADDING : getScreenBottomActionPaddingBottom(insets.bottom);
  return (
    <Box className={cn('flex-1 bg-brand-page-bg', className)}>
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
      {topContent}
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        {...rest}
        style={[styles.body, rest.style]}
        contentContainerStyle={[styles.content, contentContainerStyle, { paddingBottom }]}
      >
        {children}
      </ScrollView>
      {bottomContent}
    </Box>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  content: { paddingHorizontal: PADDING, paddingTop: PADDING },
});
