import { NativeImPersonalQrScreen } from '@/features/contacts/NativeImPersonalQrScreen';

export default function PersonalQrPage() {
  return <NativeImPersonalQrScreen useStackHeader />;
}
