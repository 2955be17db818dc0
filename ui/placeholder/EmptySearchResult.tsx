/*
 * Draws `EmptyState` with a crossed search icon; the caller supplies the text.
 */
import SearchX from 'lucide-react-native/icons/search-x';
import { type EmptyListProps, EmptyState } from './EmptyState';

export function EmptySearchResult(props: EmptyListProps) {
  return <EmptyState icon={SearchX} {...props} />;
}
