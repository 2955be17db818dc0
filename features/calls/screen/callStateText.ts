/*
 * Maps a call's stage and media type to the key of the line that describes it, leaving the
 * translation to the caller.
 */
import type { PrivateCallMediaType } from '@/im/requests/privateCalls';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { NativeImCallStage } from '../call/callState';

export function callStateText(
  stage: NativeImCallStage,
  mediaType: PrivateCallMediaType,
): MessageKey {
  const isVideo = mediaType === 'video';
  // There is no default, so under strict checks a newly added stage fails to compile until it has
  // a text.
  switch (stage) {
    case 'incoming':
      return isVideo ? 'social.callIncomingVideo' : 'social.callIncomingAudio';
    case 'calling':
      return isVideo ? 'social.callCallingVideo' : 'social.callCallingAudio';
    case 'connecting':
      return 'social.callConnecting';
    case 'connected':
      return isVideo ? 'social.callConnectedVideo' : 'social.callConnectedAudio';
  }
}
