/*
 * Lists the main networks and, if the controller says so, the test networks, each with a row that
 * can be toggled. The controller owns the lists, the test network switch and the toggle functions;
 * the screen just binds each row's network to the right toggle. A change therefore goes from a row
 * to the controller and comes back as new options.
 */
import '@/ui/i18n/messages/networkSelection';
import '@/ui/i18n/messages/preferences';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { ListItem } from '@/ui/rows/ListItem';
import { Switch } from '@/ui/rows/Switch';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { SectionCaption } from './kit/SectionCaption';
import { NetworkRow } from './networks/NetworkRow';
import { useNetworkManagementController } from './networks/useNetworkManagementController';
import { useAppSwitchAppearance } from './useAppSwitchAppearance';

/** The networks that the wallet shows. */
export function NetworkManagementScreen() {
  const t = useT();
  // Spread into the Switch before its label, value and handler, so these three win if the
  // appearance ever carries the same props.
  const switchAppearance = useAppSwitchAppearance();
  // Main and test networks have separate toggles. Each row must use the one for its own list, as
  // the network value is all that is passed.
  const { options, showTestNetworks, setShowTestNetworks, toggleMainNetwork, toggleTestNetwork } =
    useNetworkManagementController();
  // The test section has two levels. isTestNetworkSectionVisible decides whether it exists at all;
  // inside it, showTestNetworks adds the tip and the separator under the switch. The test rows do
  // not check the switch: they follow options.testNetworks, so an empty list is what leaves the
  // section without rows.
  return (
    <SecondPageShell title={t('config.networkManagement')} contentContainerStyle={{ gap: 24 }}>
      <Box className="gap-[8px]">
        <SectionCaption>{t('web3.mainNetworks')}</SectionCaption>
        <SettingsPageCard>
          {options.mainNetworks.map((row) => (
            <NetworkRow
              key={row.network}
              row={row}
              onToggle={() => toggleMainNetwork(row.network)}
            />
          ))}
        </SettingsPageCard>
      </Box>
      {options.isTestNetworkSectionVisible ? (
        <Box className="gap-[8px]">
          <SectionCaption>{t('web3.testNetworks')}</SectionCaption>
          <SettingsPageCard>
            <ListItem
              title={t('web3.testNetworks')}
              trailing={
                <Switch
                  {...switchAppearance}
                  accessibilityLabel={t('web3.testNetworks')}
                  value={showTestNetworks}
                  onValueChange={setShowTestNetworks}
                />
              }
              separator={showTestNetworks}
              style={{ minHeight: 60, paddingHorizontal: 14, paddingVertical: 8 }}
            />
            {showTestNetworks ? (
              <Text size="sm" className="px-[14px] pt-[12px] text-fg-muted">
                {t('web3.enabledNetworkTip')}
              </Text>
            ) : null}
            {options.testNetworks.map((row) => (
              <NetworkRow
                key={row.network}
                row={row}
                onToggle={() => toggleTestNetwork(row.network)}
              />
            ))}
          </SettingsPageCard>
        </Box>
      ) : null}
    </SecondPageShell>
  );
}
