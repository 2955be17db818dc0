import { EmailBindingScreen } from '@/features/settings/EmailBindingScreen';
import { WalletEmailBindingScreen } from '@/features/stocks/WalletEmailBindingScreen';
import { WalletOwnersOnly } from '@/frame/WalletOwnersOnly';
import { useRouteText } from '@/ui/navigation/useRouteText';

/** Recovers the messaging identity by e-mail, or binds an e-mail to the selected wallet. */
export default function EmailBindingRoute() {
  if (useRouteText('mode') !== 'recover') return <WalletEmailBindingScreen />;
  return (
    <WalletOwnersOnly>
      <EmailBindingScreen />
    </WalletOwnersOnly>
  );
}
