/*
 * Opens the dapp browser at the url parameter: the first if repeated, empty if absent.
 */
import { useLocalSearchParams } from 'expo-router';
import { DappBrowserScreen } from '@/features/dapp-browser/DappBrowserScreen';

export default function DappBrowserRoute() {
  const { url = '' } = useLocalSearchParams();
  return <DappBrowserScreen url={typeof url === 'string' ? url : (url[0] ?? '')} />;
}
