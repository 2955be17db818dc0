import '@/ui/i18n/messages/walletSheets';
import { getNetworkManagementMainnets } from '@/config/networkConfigs';
import {
  getWalletEcosystemFromNetwork,
  type OnboardingEcosystem,
} from '@/wallet/vault/walletEcosystems';
import { useT } from '../i18n/t';
import { NetworkIcon } from '../icons/NetworkIcon';
import { useOptionSelect } from '../sheet/useOptionSelect';
import { Text } from '../text/Text';
import { useBrandTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { ECOSYSTEM_LOOKS } from './ecosystemLooks';
import { OptionSheet } from './OptionSheet';
import { WalletOption } from './WalletOption';

const ECOSYSTEMS: readonly OnboardingEcosystem[] = ['evm', 'solana', 'pi', 'tron'];

interface WalletEcosystemSheetProps {
  isOpen: boolean;
  intent: 'create' | 'import';
  onClose: () => void;
  onSelect: (ecosystem: OnboardingEcosystem) => void;
}

/** Asks which chains a new wallet is for: those that the app offers. */
export function WalletEcosystemSheet(props: WalletEcosystemSheetProps) {
  const { isOpen, intent, onClose, onSelect } = props;
  const t = useT();
  const brand = useBrandTokens();
  const { selected, handleSelect } = useOptionSelect(isOpen, onSelect);
  const offered = new Set(getNetworkManagementMainnets().map(getWalletEcosystemFromNetwork));
  return (
    <OptionSheet isOpen={isOpen} onClose={onClose}>
      <Box className="gap-[16px] px-[16px] pt-[20px]">
        <Box className="items-center gap-[4px]">
          <Text
            accessibilityRole="header"
            className="text-center text-[18px] font-semibold leading-[25px] text-brand-muted-description"
          >
            {t(
              intent === 'create' ? 'wallet.chooseCreateEcosystem' : 'wallet.chooseImportEcosystem',
            )}
          </Text>
          <Text
            className="text-center text-[12px] leading-[17px]"
            style={{ color: brand.textTertiary }}
          >
            {t('wallet.ecosystemIsolationHint')}
          </Text>
        </Box>
        <Box className="w-full gap-[8px]">
          {ECOSYSTEMS.filter((ecosystem) => offered.has(ecosystem)).map((ecosystem) => {
            const { network, title, description } = ECOSYSTEM_LOOKS[ecosystem];
            return (
              <WalletOption
                key={ecosystem}
                testID={`ecosystem-${ecosystem}`}
                icon={<NetworkIcon network={network} size={32} showTestnetBadge={false} />}
                title={t(title)}
                description={t(description)}
                selected={selected === ecosystem}
                onPress={() => handleSelect(ecosystem)}
              />
            );
          })}
        </Box>
      </Box>
    </OptionSheet>
  );
}
