import { useWindowDimensions, View } from 'react-native';
import { ImAvatar } from '@/features/messaging-kit/ImAvatar';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { CallPerson, NativeImActiveCall } from '../call/callState';
import { styles } from './callScreenStyles';
import { callStateText } from './callStateText';

interface CallIdentityProps {
  active: NativeImActiveCall;
  other: CallPerson;
  /** Said in place of a picture that the other one doesn't send. */
  isCameraOff: boolean;
  error: string | null;
}

/** Who the other one is, and how far the call has come. */
export function CallIdentity({ active, other, isCameraOff, error }: CallIdentityProps) {
  const t = useT();
  const state = t(callStateText(active.stage, active.mediaType));
  const isLow = useWindowDimensions().height < 660;
  return (
    <View style={styles.identityContent}>
      <ImAvatar
        userId={active.otherUserId}
        name={other.name}
        uri={other.portraitUri}
        fallbackAddress={other.address}
        size={isLow ? 72 : 112}
      />
      <Text
        // A call leads screen readers here: once there is a name. That alone doesn't say that somebody calls.
        accessibilityRole={other.name ? 'header' : undefined}
        accessibilityLabel={active.stage === 'incoming' ? `${other.name} ${state}` : undefined}
        size="2xl"
        bold
        numberOfLines={2}
        className="text-center"
      >
        {other.name}
      </Text>
      <Text accessibilityLiveRegion="polite" className="text-center text-fg-secondary">
        {state}
      </Text>
      {isCameraOff ? (
        <Text size="sm" className="text-center text-fg-secondary">
          {t('social.callRemoteCameraOff')}
        </Text>
      ) : null}
      {error ? (
        <Text role="alert" size="sm" className="text-center text-error-500">
          {error}
        </Text>
      ) : null}
    </View>
  );
}
