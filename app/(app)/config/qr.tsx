import { NativeImPersonalQrScreen } from '@/features/messages/NativeImPersonalQrScreen';

export default function PersonalQrPage() {
  return <NativeImPersonalQrScreen useStackHeader />;
}
