/*
 * Draws `EmptyState` with a wallet-cards icon, passing text and class through.
 */
import WalletCards from 'lucide-react-native/icons/wallet-cards';
import { type EmptyListProps, EmptyState } from './EmptyState';

export function EmptyAssets(props: EmptyListProps) {
  return <EmptyState icon={WalletCards} {...props} />;
}
