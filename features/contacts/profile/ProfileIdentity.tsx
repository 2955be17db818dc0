import type { NativeImProfile } from '@/im/requests/nativeImProfile';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';

interface ProfileIdentityProps {
  profile: NativeImProfile;
  /** As the user calls them. */
  name: string;
  /** How they stand to the user; empty for nothing special. */
  status: string;
}

export function ProfileIdentity({ profile, name, status }: ProfileIdentityProps) {
  const { userId, portraitUri, selectedAvatarFrame, nickname = '' } = profile;
  // Whoever has given somebody another name may look for their own one.
  const details = [nickname.trim() === name ? '' : nickname, status];
  return (
    <Box className="flex-row items-center gap-[16px] rounded-[20px] bg-brand-action-surface px-[20px] py-[24px]">
      <ImAvatar
        userId={userId}
        kind="user"
        name={name}
        uri={portraitUri}
        fallbackAddress={recordText(profile, 'address')}
        frameKey={selectedAvatarFrame}
        size={64}
      />
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text size="lg" bold numberOfLines={2}>
          {name}
        </Text>
        {details.filter(Boolean).map((detail) => (
          <Text key={detail} size="sm" numberOfLines={1} className="text-fg-secondary">
            {detail}
          </Text>
        ))}
      </Box>
    </Box>
  );
}
