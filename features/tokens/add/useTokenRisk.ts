/*
 * Asks a risk service about a contract and passes the answer on only if it says risky. Chain and
 * address form the query key, which keeps the answers for different contracts apart.
 */
import { useQuery } from '@tanstack/react-query';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isTron } from '@/config/networkFamilies';
import { checkTokenRisk, type TokenRisk } from '@/payments/safety/checkTokenRisk';
import { useAppStore } from '@/wallet/store/appStore';
import { validateTokenContractAddress } from './contractAddress';

/** The warning about a contract, if there is one; a check that fails warns of nothing. */
export function useTokenRisk(address: string, network?: Network): TokenRisk | null {
  const isSwitchedOn = useAppStore((state) => state.aiTradingBetaEnabled);
  // Tron and a missing network become 0, which fails the chainId > 0 test below.
  const chainId = network && !isTron(network) ? NetworkConfigs[network].chainId : 0;
  const isChecked =
    isSwitchedOn &&
    network !== undefined &&
    chainId > 0 &&
    validateTokenContractAddress(address, network).isValid;
  const { data } = useQuery({
    queryKey: ['tokens', 'risk', chainId, address],
    queryFn: () => checkTokenRisk({ chain: String(chainId), token_address: address }),
    enabled: isChecked,
    retry: false,
  });
  // Turning a query off doesn't clear its cached data, so isChecked is tested again here.
  return isChecked && data?.risky ? data : null;
}
