/*
 * Picks one of three icons for a microphone: crossed out when muted, sound waves while speaking, a
 * plain one for the state that is left. The muted case returns first because it takes the theme's
 * error colour.
 */
import AudioLines from 'lucide-react-native/icons/audio-lines';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import type { LiveMicState } from './seatState';

interface NativeImLiveSeatMicProps {
  state: LiveMicState;
  size: number;
  /** Not for a muted one, which is always red. */
  color: string;
}

export function NativeImLiveSeatMic({ state, size, color }: NativeImLiveSeatMicProps) {
  const { errorAccent } = useBrandTokens();
  if (state === 'social.liveMutedState') {
    return <Icon as={MicOff} size={size} color={errorAccent} />;
  }
  return (
    <Icon as={state === 'social.liveSpeakingRole' ? AudioLines : Mic} size={size} color={color} />
  );
}
