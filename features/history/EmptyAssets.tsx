/*
 * Draws the shared empty state with a wallet-cards icon; text and classes pass through.
 */
import WalletCards from 'lucide-react-native/icons/wallet-cards';
import { EmptyState } from './EmptyState';

interface EmptyAssetsProps {
  text?: string;
  className?: string;
}

export function EmptyAssets(props: EmptyAssetsProps) {
  return <EmptyState icon={WalletCards} {...props} />;
}
