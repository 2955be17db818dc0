/*
 * Fills the end of the update row: a spinner during a check, otherwise a chevron with the newer
 * version before it when one is known.
 */
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { HStack } from '@/ui/toolkit/HStack';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useSettingsNeedUpdate, useSettingsVersionInfo } from '../preferences';

/** Names the newer version, if one is known. */
export function UpdateTrailing({ isChecking }: { isChecking: boolean }) {
  const { errorAccent, onGradient } = useBrandTokens();
  const { muted } = useTextTokens();
  const needUpdate = useSettingsNeedUpdate();
  // The badge needs both the flag and a version, so a raised flag without version info shows just
  // the chevron.
  const latestVersion = useSettingsVersionInfo()?.latestVersion;
  // This return must stay below the hooks, which have to run in the same order on each render.
  if (isChecking) return <Spinner size="small" color={muted} />;
  return (
    <HStack className="items-center gap-[6px]">
      {needUpdate && latestVersion ? (
        <Box className="rounded-full px-[8px] py-[2px]" style={{ backgroundColor: errorAccent }}>
          <Text size="xs" className="font-semibold" style={{ color: onGradient }}>
            {latestVersion}
          </Text>
        </Box>
      ) : null}
      <SettingsMenuChevron />
    </HStack>
  );
}
