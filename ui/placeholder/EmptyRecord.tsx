/*
 * Draws `EmptyState` with a users icon; the caller supplies the text.
 */
import Users from 'lucide-react-native/icons/users';
import { type EmptyListProps, EmptyState } from './EmptyState';

export function EmptyRecord(props: EmptyListProps) {
  return <EmptyState icon={Users} {...props} />;
}
