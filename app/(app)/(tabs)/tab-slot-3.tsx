/*
 * Fills tab slot 3; the number tells the shared web view which one.
 */
import { BottomTabWebview } from '@/shell/tabs/slots/BottomTabWebview';

export default function TabSlot3() {
  return <BottomTabWebview slot={3} />;
}
