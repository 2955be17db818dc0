import { useLocalSearchParams } from 'expo-router';
import { EmailBindingScreen } from '@/features/settings/EmailBindingScreen';
import { WalletEmailBindingScreen } from '@/features/stocks/WalletEmailBindingScreen';

/** Recovers the messaging identity by e-mail, or binds an e-mail to the selected wallet. */
export default function EmailBindingRoute() {
  const { mode } = useLocalSearchParams();
  return mode === 'recover' ? <EmailBindingScreen /> : <WalletEmailBindingScreen />;
}
