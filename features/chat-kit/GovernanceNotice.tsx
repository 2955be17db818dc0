/*
 * Shows one message on a tinted surface in the secondary text colour; it has no action and no way
 * to dismiss it, so the caller decides when it shows.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { styles } from './governanceStyles';

export function GovernanceNotice({ message }: { message: string }) {
  const { cancelSurface } = useBrandTokens();
  const { secondary } = useTextTokens();
  return (
    <Box style={[styles.notice, { backgroundColor: cancelSurface }]}>
      <Text style={[styles.body, { color: secondary }]}>{message}</Text>
    </Box>
  );
}
