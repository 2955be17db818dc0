/*
 * Draws `EmptyState` with a wallet icon; the caller supplies the text.
 */
import Wallet from 'lucide-react-native/icons/wallet';
import { type EmptyListProps, EmptyState } from './EmptyState';

export function EmptyWallets(props: EmptyListProps) {
  return <EmptyState icon={Wallet} {...props} />;
}
