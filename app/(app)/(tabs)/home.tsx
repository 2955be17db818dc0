/*
 * Shows the asset home and runs the hook for tab pages alongside it.
 */
import { AssetHomeScreen } from '@/features/asset-home/AssetHomeScreen';
import { useTabPagesInIdleTime } from '@/shell/tabs/navigation/useTabPagesInIdleTime';

export default function HomeRoute() {
  useTabPagesInIdleTime();
  return <AssetHomeScreen />;
}
