/*
 * Draws the player for one ticket video: the stage, the bar of confirmed time, a notice and a
 * button. The hook holds the player and its state; the component derives its flags from
 * `state.phase` and `media`, and sends presses back as `start`, `pause` or `onReload`. One view
 * element is placed either in the stage or in the full-screen frame, so the player is shown in one
 * place at a time.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { VideoView } from '@/platform/video/video';
import { AppButton } from '@/ui/buttons/AppButton';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Progress } from '@/ui/toolkit/Progress';
import { useTicketTheme } from '../shared/useTicketTheme';
import { chooseAction, chooseNotice, formatVideoTime } from './playerTexts';
import type { TicketVideoScope } from './ticketVideoClient';
import { useTicketVideoPlayer } from './useTicketVideoPlayer';
import { VideoFullscreen } from './VideoFullscreen';
import { VideoStage } from './VideoStage';
import type { TicketVideo, TicketVideoProgress } from './videoRecords';

interface TicketVideoPlayerProps {
  video: TicketVideo;
  /** As of the moment when the video was loaded. */
  progress: TicketVideoProgress;
  scope: TicketVideoScope;
  onError: (error: Error) => void;
  /**
   * Called on a press of the button after a media error; a failed report is retried with `start`
   * instead.
   */
  onReload: () => void;
}

export function TicketVideoPlayer(props: TicketVideoPlayerProps) {
  const { video, progress, scope, onError, onReload } = props;
  const t = useT();
  const watch = useTicketVideoPlayer(video, scope, onError);
  const { player, state, media } = watch;
  const [isFullscreen, setIsFullscreen] = useState(false);
  // The larger value wins, so the bar does not fall back behind what was known at load: with 30000
  // covered then and a state still at 0, it shows 30000.
  const confirmedMs = Math.max(progress.coveredMs, state.confirmedMs);
  const isPlaying = state.phase === 'playing';
  const isBusy = state.phase === 'preparing' || state.phase === 'saving';
  // Governs only the way into full screen. A pause while the screen is filled disables the stage's
  // button but does not close the frame.
  const canFillScreen = media === 'ready' && isPlaying;
  const fillScreen = (isFilled: boolean) => {
    // The hook hears of the change before React renders the view in its new place.
    watch.setFullscreenActive(isFilled);
    setIsFullscreen(isFilled);
  };
  const act = () => {
    // This order has to agree with `chooseAction`, which labels the button: a media error comes
    // first, then playing. All else, a phase of 'error' included, goes to `start`.
    if (media === 'error') onReload();
    else if (isPlaying) watch.pause();
    else watch.start();
  };
  const view = <VideoView player={player} style={styles.view} />;
  return (
    <Box className="gap-[12px]">
      <VideoStage
        isLoading={media === 'loading'}
        canFillScreen={canFillScreen}
        onFillScreen={() => fillScreen(true)}
      >
        {isFullscreen ? null : view}
      </VideoStage>
      {isFullscreen ? (
        <VideoFullscreen onClose={() => fillScreen(false)}>{view}</VideoFullscreen>
      ) : null}
      <ConfirmedProgress confirmedMs={confirmedMs} durationMs={progress.durationMs} />
      <PlayerNotice
        text={t(chooseNotice(media, state))}
        isDone={media !== 'error' && state.phase === 'completed'}
      />
      {state.phase === 'completed' ? null : (
        <AppButton
          text={t(chooseAction(media, state, confirmedMs))}
          disabled={isBusy || media === 'loading'}
          onPress={act}
        />
      )}
    </Box>
  );
}

interface ConfirmedProgressProps {
  confirmedMs: number;
  durationMs: number;
}

function ConfirmedProgress({ confirmedMs, durationMs }: ConfirmedProgressProps) {
  const t = useT();
  const label = t('ticketVideo.confirmed');
  // Rounded down so that the bar is full only when everything is confirmed: 59999 of 60000 gives
  // 99, not 100. The parsers accept no duration below 1, so a parsed record does not divide by
  // zero.
  const percent = Math.floor((confirmedMs / durationMs) * 100);
  return (
    <Box className="gap-[6px]">
      <Box className="flex-row flex-wrap justify-between gap-x-[12px]">
        <Text size="sm" className="text-fg-secondary">
          {label}
        </Text>
        <Numeric
          text={`${formatVideoTime(confirmedMs)} / ${formatVideoTime(durationMs)}`}
          className="text-sm"
        />
      </Box>
      <Progress size="sm" accessibilityLabel={label} value={percent / 100} />
    </Box>
  );
}

/**
 * The polite live region lets a screen reader announce a new text without cutting off what it is
 * saying; the icon only repeats what the text says.
 */
function PlayerNotice({ text, isDone }: { text: string; isDone: boolean }) {
  const { positive } = useTicketTheme();
  return (
    <Box className="flex-row items-center gap-[6px]">
      {isDone ? <Icon as={CircleCheck} size={18} color={positive} /> : null}
      <Text accessibilityLiveRegion="polite" size="sm" className="shrink text-fg-secondary">
        {text}
      </Text>
    </Box>
  );
}

const styles = StyleSheet.create({ view: { width: '100%', height: '100%' } });
