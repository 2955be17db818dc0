import '@/ui/i18n/messages/discover';
import { DappCollection } from './discover/collections/DappCollection';

export function DappFavoriteScreen() {
  return <DappCollection mode="favorite" />;
}
