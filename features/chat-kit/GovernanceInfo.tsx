/*
 * Shows a label with its value beneath as selectable text, so that it can be copied; with a
 * missing or empty value the label stands alone.
 */
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { styles } from './governanceStyles';

/** A fact under its name. */
export function GovernanceInfo({ label, value }: { label: string; value?: string }) {
  const { muted } = useTextTokens();
  return (
    <Box>
      <Text style={[styles.caption, { color: muted }]}>{label}</Text>
      {value ? (
        <Text selectable style={styles.body}>
          {value}
        </Text>
      ) : null}
    </Box>
  );
}
