import type { NativeImState } from '@/im/session/nativeImState';
import { recordText } from '../../messaging-kit/recordText';

/** Empty for somebody whose profile isn't known yet. */
export function messageSenderName(profiles: NativeImState['profiles'], userId: string): string {
  const profile = profiles.get(userId);
  return recordText(profile, 'nickname') || recordText(profile, 'name');
}
