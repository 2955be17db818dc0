/*
 * Shows the video it is given on black over the whole screen, with the status bar hidden while it
 * is mounted. The frame and the exit button share one `onClose`, so both ways out end in the same
 * handler.
 */
import { StatusBar } from 'expo-status-bar';
import Minimize2 from 'lucide-react-native/icons/minimize-2';
import type { ReactNode } from 'react';
import { useT } from '@/ui/i18n/t';
import { FullscreenFrame } from '../shared/FullscreenFrame';
import { DiscButton } from './DiscButton';

interface VideoFullscreenProps {
  onClose: () => void;
  /** The video. */
  children: ReactNode;
}

export function VideoFullscreen({ onClose, children }: VideoFullscreenProps) {
  return (
    <FullscreenFrame className="bg-black" onClose={onClose}>
      <StatusBar hidden />
      {children}
      <FullscreenExitButton onPress={onClose} />
    </FullscreenFrame>
  );
}

/**
 * Placed after the video and positioned absolutely, so it lies on top of the picture and takes no
 * room from it.
 */
function FullscreenExitButton({ onPress }: { onPress: () => void }) {
  const t = useT();
  return (
    <DiscButton
      icon={Minimize2}
      label={t('ticketVideo.exitFullscreen')}
      onPress={onPress}
      className="absolute right-[12px] top-[12px]"
    />
  );
}
