/*
 * Draws a labelled text field whose text is held by the caller: what the user types goes out
 * through onChangeText and comes back as value. The height is set outright, from multiline and
 * rows, so the field doesn't grow with its text.
 */
import { TextInput } from 'react-native';
import { useSettingsMenuTypography } from '@/ui/page/useSettingsMenuTypography';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';

interface CommunityFieldProps {
  label: string;
  value: string;
  onChangeText: (text: string) => void;
  maxLength: number;
  multiline?: boolean;
  editable?: boolean;
  placeholder?: string;
  /** How many lines a field of several lines shows. */
  rows?: number;
}

const LINE_HEIGHT = 20;
/**
 * Top and bottom together: a field of several lines puts half of it, 8, on either side.
 */
const PADDING = 16;
const MIN_HEIGHT = 44;

export function CommunityField(props: CommunityFieldProps) {
  const { label, multiline = false, editable = true, rows } = props;
  const { safetyCardBorder, actionSurface } = useBrandTokens();
  const { primary, muted } = useTextTokens();
  const { inputTextStyle } = useSettingsMenuTypography();
  return (
    <Box className="gap-[8px]">
      <Text>{label}</Text>
      <TextInput
        accessibilityLabel={label}
        value={props.value}
        placeholder={props.placeholder}
        placeholderTextColor={muted}
        maxLength={props.maxLength}
        multiline={multiline}
        editable={editable}
        allowFontScaling={false}
        onChangeText={props.onChangeText}
        style={[
          inputTextStyle,
          {
            height: communityFieldHeight(multiline, rows),
            paddingHorizontal: 14,
            paddingVertical: multiline ? PADDING / 2 : 0,
            borderWidth: 1,
            borderRadius: 12,
            borderColor: safetyCardBorder,
            backgroundColor: actionSurface,
            color: editable ? primary : muted,
            textAlignVertical: multiline ? 'top' : 'center',
          },
        ]}
      />
    </Box>
  );
}

/**
 * A single line takes 48, whatever rows says. Several lines take 120 without rows, else 20 for
 * each row plus the padding, but no less than 44: 3 rows give 76, while 1 row would give 36 and is
 * raised to 44.
 */
function communityFieldHeight(multiline: boolean, rows: number | undefined): number {
  if (!multiline) return 48;
  return rows === undefined ? 120 : Math.max(MIN_HEIGHT, rows * LINE_HEIGHT + PADDING);
}
