/*
 * Opens search in mode "all", which the [mode] route never passes.
 */
import { NativeImSearchScreen } from '@/features/contacts/NativeImSearchScreen';

export default function SearchRoute() {
  return <NativeImSearchScreen mode="all" />;
}
