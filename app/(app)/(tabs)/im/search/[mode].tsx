/*
 * Narrows the path's mode for the search screen: "friends" stays, anything else becomes "groups".
 */
import { NativeImSearchScreen } from '@/features/contacts/NativeImSearchScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function SearchModeRoute() {
  return <NativeImSearchScreen mode={useRouteText('mode') === 'friends' ? 'friends' : 'groups'} />;
}
