/*
 * Gives the video a black 16:9 area with rounded corners, a spinner over it while loading and the
 * button that opens full screen. It keeps its size when it has no children, so the page does not
 * jump while the video is shown elsewhere.
 */
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import type { ReactNode } from 'react';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { DiscButton } from './DiscButton';

interface VideoStageProps {
  isLoading: boolean;
  /**
   * False disables the button but leaves it in place.
   */
  canFillScreen: boolean;
  onFillScreen: () => void;
  /** The video, while nothing else shows it. */
  children: ReactNode;
}

export function VideoStage(props: VideoStageProps) {
  const { isLoading, canFillScreen, onFillScreen, children } = props;
  const t = useT();
  return (
    <Box className="aspect-video w-full justify-center overflow-hidden rounded-[16px] bg-black">
      {children}
      {isLoading ? <Spinner className="absolute self-center" color="#FFFFFF" /> : null}
      <DiscButton
        icon={Maximize2}
        label={t('ticketVideo.fullscreen')}
        hint={t('ticketVideo.fullscreenHint')}
        disabled={!canFillScreen}
        onPress={onFillScreen}
        className="absolute bottom-[10px] right-[10px]"
      />
    </Box>
  );
}
