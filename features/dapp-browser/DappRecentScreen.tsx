import '@/ui/i18n/messages/discover';
import { DappCollection } from './discover/collections/DappCollection';

export function DappRecentScreen() {
  return <DappCollection mode="recent" />;
}
