/*
 * Draws the shared empty state with a history icon, passing on its props.
 */
import History from 'lucide-react-native/icons/history';
import { EmptyState } from './EmptyState';

interface EmptyLogsProps {
  text?: string;
  className?: string;
}

export function EmptyLogs(props: EmptyLogsProps) {
  return <EmptyState icon={History} {...props} />;
}
