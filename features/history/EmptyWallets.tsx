/*
 * Draws the shared empty state with a wallet icon; text and classes pass through.
 */
import Wallet from 'lucide-react-native/icons/wallet';
import { EmptyState } from './EmptyState';

interface EmptyWalletsProps {
  text?: string;
  className?: string;
}

export function EmptyWallets(props: EmptyWalletsProps) {
  return <EmptyState icon={Wallet} {...props} />;
}
