import AudioLines from 'lucide-react-native/icons/audio-lines';
import Bell from 'lucide-react-native/icons/bell';
import BellOff from 'lucide-react-native/icons/bell-off';
import Bot from 'lucide-react-native/icons/bot';
import Camera from 'lucide-react-native/icons/camera';
import CameraOff from 'lucide-react-native/icons/camera-off';
import FlipHorizontal2 from 'lucide-react-native/icons/flip-horizontal-2';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import Pause from 'lucide-react-native/icons/pause';
import PhoneOff from 'lucide-react-native/icons/phone-off';
import Play from 'lucide-react-native/icons/play';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Video from 'lucide-react-native/icons/video';
import X from 'lucide-react-native/icons/x';

/** Of the room's controls and the camera's preview. */
export const liveRoomIcons = {
  AudioLines,
  Bell,
  BellOff,
  Bot,
  Camera,
  CameraOff,
  FlipHorizontal2,
  Mic,
  MicOff,
  Pause,
  PhoneOff,
  Play,
  RefreshCw,
  Sparkles,
  Video,
  X,
} as const;
