import { NativeImPersonalQrScreen } from '@/im/NativeImPersonalQrScreen';

export default function PersonalQrPage() {
  return <NativeImPersonalQrScreen useStackHeader />;
}
