/*
 * Lays out the network choice as one row for all networks, then a section of main networks and, if
 * there are some, one of test networks. What a press does, which networks are listed and whether
 * developer mode is on come from the screen's hook; the code here only renders its answers. A
 * press on a network hands it to `selectNetwork`, and the row on top calls the same function
 * without an argument.
 */
import '@/ui/i18n/messages/networkSelection';
import '@/ui/i18n/messages/networkSheets';
import { Stack } from 'expo-router';
import Settings from 'lucide-react-native/icons/settings';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { NetworkConfig } from '@/config/networkRecords';
import { useT } from '@/ui/i18n/t';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { NetworkOptionList } from '@/ui/sheets/NetworkOptionList';
import { NetworkOptionRow } from '@/ui/sheets/NetworkOptionRow';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useSelectNetworkScreen } from './network-selection/useSelectNetworkScreen';

/** Chooses the network that the whole app works with, or all of them. */
export function SelectNetworkScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  const screen = useSelectNetworkScreen();
  // No `safeSelectedNetwork` means all networks: the top row is then marked and no network in the
  // lists is.
  const { mainNets, testNets, safeSelectedNetwork, selectNetwork } = screen;

  // Both sections share the selection and the press handler, so they behave as one list under two
  // headings.
  const renderSection = (title: string, networks: readonly NetworkConfig[]) => (
    <Box className="gap-[10px]">
      <Text className="px-[4px] text-sm text-fg-secondary" accessibilityRole="header">
        {title}
      </Text>
      <NetworkOptionList
        networks={networks}
        isSelected={(network) => network === safeSelectedNetwork}
        onPress={selectNetwork}
      />
    </Box>
  );

  // The bottom padding follows the safe area inset, which keeps the last row reachable. The button
  // to the developer settings is there only in developer mode, and the test section disappears
  // with its heading when it is empty.
  return (
    <ScrollView
      className="flex-1 bg-background-0"
      contentContainerClassName="gap-[24px] px-[16px] pt-[12px]"
      contentContainerStyle={{ paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom) }}
    >
      <Stack.Screen options={{ title: t('web3.selectNetwork') }} />
      <Box className="flex-row items-center gap-[10px]">
        <Box className="flex-1">
          <NetworkOptionRow
            title={t('web3.allNetworks')}
            isSelected={!safeSelectedNetwork}
            onPress={() => selectNetwork()}
          />
        </Box>
        {screen.developerMode ? (
          <Pressable
            accessibilityLabel={t('web3.manageNetworks')}
            hitSlop={8}
            onPress={screen.openDeveloperSettings}
            className="h-[44px] w-[44px] items-center justify-center active:opacity-80"
          >
            <Icon as={Settings} size="lg" className="text-fg-secondary" />
          </Pressable>
        ) : null}
      </Box>
      {renderSection(t('web3.mainNetworks'), mainNets)}
      {testNets.length > 0 ? renderSection(t('web3.testNetworks'), testNets) : null}
    </ScrollView>
  );
}
