/*
 * Gives the glyph for a message action by looking its id up in a fixed table.
 */
import Copy from 'lucide-react-native/icons/copy';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Flag from 'lucide-react-native/icons/flag';
import Forward from 'lucide-react-native/icons/forward';
import Pin from 'lucide-react-native/icons/pin';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Reply from 'lucide-react-native/icons/reply';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Star from 'lucide-react-native/icons/star';
import Trash2 from 'lucide-react-native/icons/trash-2';
import type { IconGlyph } from '@/ui/toolkit/Icon';

const ICONS: Readonly<Record<string, IconGlyph>> = {
  retry: RefreshCw,
  reply: Reply,
  copy: Copy,
  forward: Forward,
  favorite: Star,
  pin: Pin,
  recall: RotateCcw,
  report: Flag,
  delete: Trash2,
};

/**
 * An id that has no entry in `ICONS`, such as `translate`, gets the ellipsis, so an action added
 * elsewhere still shows a glyph until it has one of its own here.
 */
export function iconForAction(id: string): IconGlyph {
  return ICONS[id] ?? Ellipsis;
}
