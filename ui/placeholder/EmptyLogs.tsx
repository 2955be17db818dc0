/*
 * Draws `EmptyState` with a history icon; the caller supplies the text.
 */
import History from 'lucide-react-native/icons/history';
import { type EmptyListProps, EmptyState } from './EmptyState';

export function EmptyLogs(props: EmptyListProps) {
  return <EmptyState icon={History} {...props} />;
}
