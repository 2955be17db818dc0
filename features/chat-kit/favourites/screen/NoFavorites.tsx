/*
 * Shows the caller's message with a bookmark icon in the shared screen state.
 */
import Bookmark from 'lucide-react-native/icons/bookmark';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';

export function NoFavorites({ message }: { message: string }) {
  return <ImScreenState icon={Bookmark} message={message} />;
}
