import { usePathname } from 'expo-router';
import { OtaUpdateModal, type OtaUpdateModalProps } from './OtaUpdateModal';

/** Where a new start of the app interrupts nothing. */
const QUIET_PAGES = ['/home', '/im', '/im/live', '/config/messages'];

/** The offer waits until the user comes to a page that can be left at any time. */
export function RouteAwareOtaUpdateModal({ visible, ...props }: OtaUpdateModalProps) {
  const isQuiet = QUIET_PAGES.includes(usePathname());
  return <OtaUpdateModal {...props} visible={visible && isQuiet} />;
}
