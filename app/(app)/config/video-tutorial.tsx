import { ReturnTo } from '@/shell/stack/ReturnTo';

export default function RetiredVideoTutorialRoute() {
  return <ReturnTo path="/config" />;
}
