import { Network } from '@/config/network';
import { getNetworkManagementMainnets } from '@/config/networkConfigs';
import {
  getWalletEcosystemFromNetwork,
  type OnboardingEcosystem,
} from '@/wallet/vault/walletEcosystems';
import type { MessageKey } from '../i18n/messages';
import { useT } from '../i18n/t';
import { NetworkIcon } from '../icons/NetworkIcon';
import { useOptionSelect } from '../sheet/useOptionSelect';
import { Text } from '../text/Text';
import { useBrandTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { Pressable } from '../toolkit/Pressable';
import { OptionSheet } from './OptionSheet';
import { WalletOptionCard } from './WalletOptionCard';

const ECOSYSTEMS: readonly {
  ecosystem: OnboardingEcosystem;
  network: Network;
  title: MessageKey;
  description: MessageKey;
}[] = [
  {
    ecosystem: 'evm',
    network: Network.ETHEREUM,
    title: 'wallet.ecosystemEvmTitle',
    description: 'wallet.ecosystemEvmDescription',
  },
  {
    ecosystem: 'solana',
    network: Network.SOLANA,
    title: 'wallet.ecosystemSolanaTitle',
    description: 'wallet.ecosystemSolanaDescription',
  },
  {
    ecosystem: 'pi',
    network: Network.PI,
    title: 'wallet.ecosystemPiTitle',
    description: 'wallet.ecosystemPiDescription',
  },
  {
    ecosystem: 'tron',
    network: Network.TRON,
    title: 'wallet.ecosystemTronTitle',
    description: 'wallet.ecosystemTronDescription',
  },
];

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
          {ECOSYSTEMS.filter(({ ecosystem }) => offered.has(ecosystem)).map((option) => (
            <Pressable
              key={option.ecosystem}
              testID={`ecosystem-${option.ecosystem}`}
              accessibilityLabel={`${t(option.title)}. ${t(option.description)}`}
              aria-selected={selected === option.ecosystem}
              onPress={() => handleSelect(option.ecosystem)}
              className="w-full active:opacity-80"
            >
              <WalletOptionCard
                icon={<NetworkIcon network={option.network} size={32} showTestnetBadge={false} />}
                title={t(option.title)}
                description={t(option.description)}
                selected={selected === option.ecosystem}
              />
            </Pressable>
          ))}
        </Box>
      </Box>
    </OptionSheet>
  );
}
