/*
 * Keeps the retired tutorial's address working by returning to "/config".
 */
import { ReturnTo } from '@/frame/ReturnTo';

export default function RetiredVideoTutorialRoute() {
  return <ReturnTo path="/config" />;
}
