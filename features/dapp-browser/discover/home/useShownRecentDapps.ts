import type { DappRecord } from '../../rules/dappRecord';
import { useDappStore } from '../../stores/dappStore';
import { isMarudoDiscoveryShortcut } from '../feed/resolveBundledMiningDiscovery';

const SHOWN = 2;

/** The newest of the recent dapps; a screen of their own lists all. */
export function useShownRecentDapps(hidesMarudo: boolean): readonly DappRecord[] {
  return useDappStore((state) => state.recentDapps)
    .filter(({ url }) => !hidesMarudo || !isMarudoDiscoveryShortcut({ code: '', launchUrl: url }))
    .slice(0, SHOWN);
}
