/*
 * Picks the name under which a host is shown: nickname, then shortened address, then the recorded
 * name.
 */
import type { ImRecord } from '@/im/requests/answers';
import { recordText } from '../../messaging-kit/recordText';

/** Empty for somebody of whom nothing is known. */
export function hostNameOf(profile: ImRecord | undefined): string {
  const nickname = recordText(profile, 'nickname');
  if (nickname) return nickname;
  const address = recordText(profile, 'address');
  // Keeps 8 characters in front and 6 behind: 'abcdefghijklmnopqrst' becomes 'abcdefgh…opqrst'.
  return address ? `${address.slice(0, 8)}…${address.slice(-6)}` : recordText(profile, 'name');
}
