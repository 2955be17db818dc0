/*
 * Shows what is about to be sent: a picture as itself, any other kind as an icon beside the name
 * of that kind. The uri is used for pictures only.
 */
import { Image } from 'expo-image';
import FileText from 'lucide-react-native/icons/file-text';
import Film from 'lucide-react-native/icons/film';
import { useWindowDimensions, View } from 'react-native';
import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { attachmentKindKey } from './describeAttachment';

const MAX_HEIGHT = 260;
const SHARE_OF_WINDOW = 0.3;

export function AttachmentPreview({ attachment: { kind, uri } }: { attachment: ImAttachment }) {
  const t = useT();
  const window = useWindowDimensions();
  const label = t(attachmentKindKey(kind));
  if (kind === 'image') {
    // A low window gets a lower picture: 30% of 800 is 240, while 30% of 1000 would be 300 and is
    // held at 260.
    const height = Math.min(MAX_HEIGHT, Math.floor(window.height * SHARE_OF_WINDOW));
    return (
      <Image
        source={{ uri }}
        contentFit="contain"
        accessibilityLabel={label}
        style={{ width: '100%', height }}
      />
    );
  }
  return (
    <View className="flex-row items-center gap-[12px] rounded-[14px] bg-brand-action-surface p-[16px]">
      <Icon as={kind === 'video' ? Film : FileText} size={28} />
      <Text className="flex-1">{label}</Text>
    </View>
  );
}
