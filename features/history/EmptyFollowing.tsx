/*
 * Draws the shared empty state with a star icon; text and classes pass through.
 */
import Star from 'lucide-react-native/icons/star';
import { EmptyState } from './EmptyState';

interface EmptyFollowingProps {
  text?: string;
  className?: string;
}

export function EmptyFollowing(props: EmptyFollowingProps) {
  return <EmptyState icon={Star} {...props} />;
}
