/*
 * Draws a labelled text input that keeps no text of its own: the value comes from the caller, and
 * edits go back through onChange.
 */
import { TextInput } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { styles } from './governanceStyles';

interface GovernanceFieldProps {
  label: string;
  value: string;
  /**
   * The caller must store the new text and pass it back as value, or the field returns to the old
   * text.
   */
  onChange: (text: string) => void;
  placeholder?: string;
  multiline?: boolean;
  /**
   * Left undefined, it sets no limit on the length.
   */
  maxLength?: number;
}

export function GovernanceField(props: GovernanceFieldProps) {
  const { label, value, onChange, placeholder, multiline = false, maxLength } = props;
  const { safetyCardBorder } = useBrandTokens();
  const { primary, muted } = useTextTokens();
  return (
    <Box style={styles.section}>
      <Text style={styles.body}>{label}</Text>
      <TextInput
        accessibilityLabel={label}
        value={value}
        placeholder={placeholder}
        placeholderTextColor={muted}
        multiline={multiline}
        maxLength={maxLength}
        style={[
          styles.input,
          multiline && styles.multiline,
          { color: primary, borderColor: safetyCardBorder },
        ]}
        onChangeText={onChange}
      />
    </Box>
  );
}
