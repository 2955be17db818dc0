import { useQuery } from '@tanstack/react-query';
import { formatUnits } from 'viem';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { DepositFlow, DepositState } from './createDepositFlow';
import { DepositAmountField } from './DepositAmountField';
import { DepositChoiceRow } from './DepositChoiceRow';
import { isDepositNetworkAvailable } from './depositNetworks';
import type { DepositNetwork } from './depositRecords';
import { readDepositWalletBalances } from './sendDeposit';

interface DepositFormProps {
  flow: DepositFlow;
  state: DepositState;
  address: string;
}

/** From which network, and how much. */
export function DepositForm({ flow, state, address }: DepositFormProps) {
  const t = useT();
  const { networks, network, amount, busy } = state;
  if (!networks) return busy ? <Spinner className="my-[24px]" /> : null;
  if (!networks.length) return null;
  return (
    <>
      <Text className="text-[13px] leading-[19px] text-fg-secondary">
        {t('pelvastra.deposit.chooseNetwork')}
      </Text>
      <Box accessibilityRole="radiogroup" className="gap-[8px]">
        {networks.map((offered) => {
          const isEnabled = isDepositNetworkAvailable(offered.network);
          return (
            <DepositChoiceRow
              key={offered.blockchain}
              leading={<NetworkIcon network={offered.network} size={28} />}
              value={NetworkConfigs[offered.network].fullName}
              detail={isEnabled ? undefined : t('pelvastra.deposit.walletNetworkDisabled')}
              selected={offered.blockchain === network?.blockchain}
              disabled={busy || !isEnabled}
              onPress={() => flow.chooseNetwork(offered)}
            />
          );
        })}
      </Box>
      <DepositAmountField
        label={t('pelvastra.deposit.amount')}
        amount={amount}
        editable={!busy}
        onChangeText={flow.changeAmount}
      />
      {network ? <Funds network={network} address={address} /> : null}
    </>
  );
}

function Funds({ network, address }: { network: DepositNetwork; address: string }) {
  const t = useT();
  const { data, isError } = useQuery({
    queryKey: ['pelvastra', 'depositBalance', address, network.chainId, network.tokenContract],
    queryFn: () => readDepositWalletBalances({ address, requireCurrent: () => {} }, network),
    enabled: address !== '',
    staleTime: 0,
    gcTime: 0,
  });
  const available = data
    ? `${formatUnits(data.tokenBalance, network.decimals)} USDT`
    : isError
      ? t('pelvastra.deposit.balanceUnavailable')
      : t('pelvastra.deposit.balanceLoading');
  return (
    <Box className="gap-[4px]">
      <Fact label={t('pelvastra.deposit.available')} value={available} />
      <Fact label={t('pelvastra.deposit.minimum')} value={`${network.minDepositAmount} USDT`} />
    </Box>
  );
}

function Fact({ label, value }: { label: string; value: string }) {
  return (
    <Box className="flex-row flex-wrap justify-between gap-x-[12px]">
      <Text className="text-[13px] leading-[20px] text-fg-secondary">{label}</Text>
      <Text className="text-[13px] leading-[20px] text-fg-primary">{value}</Text>
    </Box>
  );
}
