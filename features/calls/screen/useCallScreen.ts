import { useEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { enterRtcPictureInPicture } from '@/im/rtc/background/rtcBackground';
import { useNativeRtcPictureInPicture } from '@/im/rtc/background/useNativeRtcPictureInPicture';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { notifyRecoverableError } from '@/ui/errors/recoverableActions';
import { t } from '@/ui/i18n/t';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import type { CallAudioOutput, NativeImCallOverlayProps } from '../call/callState';

/** What the screen of one call keeps and does; it is made anew for the next call. */
export function useCallScreen(props: NativeImCallOverlayProps) {
  const { backgroundSessionId } = props;
  const { audioOutput } = props.call;
  const answer = useRunAlone();
  const refresh = useRunAlone();
  const [isChooserOpen, setChooserOpen] = useState(false);
  const [chosen, setChosen] = useState<CallAudioOutput | null>(null);
  const isShown = useShownRef();
  const isInSmallWindow = useNativeRtcPictureInPicture(backgroundSessionId);
  // A choice waits for the phone to follow, so that no second one crosses it.
  const pendingOutput = chosen === audioOutput ? null : chosen;

  const showOutputFailure = (error: unknown, operation: string) => {
    captureError(error, { operation });
    if (!isShown.current) return;
    showSystemAlert(t('social.callAudioOutput'), t('social.callAudioOutputUnavailable'));
  };

  return {
    /** An answer or a hang-up is under way. */
    isAnswering: answer.isRunning,
    isChooserOpen,
    pendingOutput,
    /** Only the other one is to be seen. */
    isInSmallWindow,
    /** Missing where the phone has no small window. */
    minimize:
      backgroundSessionId === null
        ? undefined
        : () => {
            enterRtcPictureInPicture(backgroundSessionId).catch((error: unknown) => {
              if (isShown.current) notifyRecoverableError(error, 'APP-CALL-001');
            });
          },
    accept: () => void answer.runAlone(props.onAccept),
    hangUp(asksFirst: boolean) {
      const end = () => {
        if (isShown.current) void props.onHangup();
      };
      if (!asksFirst) return end();
      showSystemAlert(t('social.callHangupConfirmTitle'), t('social.callHangupConfirmMessage'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('social.callHangup'), style: 'destructive', onPress: end },
      ]);
    },
    openAudioOutputs() {
      if (refresh.isBusy()) return;
      setChooserOpen(true);
      void refresh
        .runAlone(props.onRefreshAudioOutputs)
        .catch((error) => showOutputFailure(error, 'native_im_call_audio_outputs'));
    },
    closeAudioOutputs() {
      setChooserOpen(false);
      setChosen(null);
    },
    selectAudioOutput(output: CallAudioOutput) {
      if (pendingOutput !== null) return;
      setChosen(output);
      const settle = () => {
        if (isShown.current && (output === 'default' || !props.call.room)) setChosen(null);
      };
      props.onSelectAudioOutput(output).then(settle, (error) => {
        if (isShown.current) setChosen(null);
        showOutputFailure(error, 'native_im_call_select_audio_output');
      });
    },
  };
}

/** False once the screen of this call is gone: an alert outlives it. */
function useShownRef() {
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return isShown;
}
