/*
 * Starts a private call and reports a failure as a status text. The order matters: the old status
 * goes first, then the recording is cancelled and awaited, and only then does the call start.
 */
import '@/ui/i18n/messages/messagingErrors';
import type { PrivateCallMediaType } from '@/im/requests/privateCalls';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImCall } from '../../calls/useNativeImCall';
import type { useNativeImVoiceRecorder } from '../../chat-kit/useNativeImVoiceRecorder';

interface ChatCallOptions {
  readonly targetId: string;
  readonly voice: Pick<ReturnType<typeof useNativeImVoiceRecorder>, 'cancel'>;
  readonly onStatus: (status: string | null) => void;
}

/** Rings the other one of a private chat. A recording ends first: it holds the microphone. */
export function useChatCall({ targetId, voice, onStatus }: ChatCallOptions) {
  const { start } = useNativeImCall();
  return async (mediaType: PrivateCallMediaType): Promise<void> => {
    onStatus(null);
    // Covers both steps: when cancelling throws, the call isn't started and the error is shown the
    // same way.
    try {
      await voice.cancel();
      await start(targetId, mediaType);
    } catch (error) {
      onStatus(messagingErrorText(error, 'social.callStartFailed'));
    }
  };
}
