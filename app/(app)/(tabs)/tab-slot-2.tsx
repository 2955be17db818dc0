/*
 * Fills tab slot 2; only the slot number differs from its neighbours.
 */
import { BottomTabWebview } from '@/shell/tabs/slots/BottomTabWebview';

export default function TabSlot2() {
  return <BottomTabWebview slot={2} />;
}
