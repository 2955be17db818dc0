/*
 * Draws `EmptyState` with a star, passing text and class through.
 */
import Star from 'lucide-react-native/icons/star';
import { type EmptyListProps, EmptyState } from './EmptyState';

export function EmptyFollowing(props: EmptyListProps) {
  return <EmptyState icon={Star} {...props} />;
}
