import { Network } from '@/config/network';
import { usePiMainnetActivationQuery } from '@/wallet/pi/activationQuery';

export type PiActivationStatus = 'checking' | 'error' | 'inactive';

interface PiActivation {
  /** Why the address can't be used yet; null where nothing stands in its way. */
  status: PiActivationStatus | null;
  refreshing: boolean;
  /** Does nothing on networks without activation. */
  refresh: () => void;
  /** The known status, or the one of a first check. */
  check: () => Promise<PiActivationStatus | null>;
}

/** An address on Pi's main network holds nothing until it is activated. */
export function usePiActivation(address?: string, network?: Network): PiActivation {
  const isNeeded = network === Network.PI && Boolean(address);
  const { data, isFetching, refetch } = usePiMainnetActivationQuery(
    isNeeded ? address : undefined,
    Network.PI,
  );
  return {
    status: isNeeded ? resolveStatus(data, isFetching) : null,
    refreshing: isFetching,
    refresh: () => {
      if (isNeeded) void refetch();
    },
    check: async () => {
      if (!isNeeded) return null;
      return resolveStatus(data ?? (await refetch()).data, false);
    },
  };
}

function resolveStatus(isActivated: boolean | undefined, isFetching: boolean) {
  if (isActivated) return null;
  if (isActivated === false) return 'inactive';
  return isFetching ? 'checking' : 'error';
}
