/*
 * Fills tab slot 1 with the web view shared by slots 1 to 3.
 */
import { BottomTabWebview } from '@/shell/tabs/slots/BottomTabWebview';

export default function TabSlot1() {
  return <BottomTabWebview slot={1} />;
}
