/*
 * Names the room that the user already has and tells its broadcast mode. It is only a notice and
 * has nothing to press: the button in the footer of the creation sheet leads into the room.
 */
import '@/ui/i18n/messages/liveCreation';
import '@/ui/i18n/messages/messageCards';
import { View } from 'react-native';
import type { ImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { styles } from '../../details/liveSheetStyles';

/** The user has a room already, and may go there. */
export function ExistingRoom({ room }: { room: ImLiveDirectoryRoom }) {
  const t = useT();
  const { actionSurface } = useBrandTokens();
  // Translated by itself first, as it goes into the hint's sentence. Any mode other than 'video'
  // reads as audio.
  const mode = t(room.broadcastMode === 'video' ? 'social.liveVideoMode' : 'social.liveAudioMode');
  return (
    <View role="status" style={[styles.eligibility, { backgroundColor: actionSurface }]}>
      <Text style={styles.choiceTitle}>
        {t('social.liveExistingRoomTitle', { name: room.name })}
      </Text>
      <Text style={styles.hint}>{t('social.liveExistingRoomHint', { mode })}</Text>
    </View>
  );
}
