/*
 * Shows a pending wish to add video to a call, with a camera switch and the answers open to the
 * user. The resolved screen state says who asked: the asker can only cancel, while the other side
 * can reject or accept. The switch and the answers go out through separate callbacks, and the
 * panel keeps no state of its own, so it changes only with the props it is given.
 */
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { NativeImCallOverlayProps } from '../call/callState';
import type { CallScreenState } from './callScreenState';

interface VideoUpgradeProps {
  props: NativeImCallOverlayProps;
  screen: CallScreenState;
}

/** Somebody wishes to see the other one: each decides on their own camera. */
export function VideoUpgrade({ props, screen }: VideoUpgradeProps) {
  const t = useT();
  const { upgrade, isDisabled } = screen;
  // This is also the case for every video call, since resolveCallScreen looks for a request only
  // in other calls.
  if (!upgrade) return null;
  // Read from the call rather than kept here: a decision hands over only its action, so the camera
  // choice has to live outside this panel.
  const isOn = props.call.videoUpgradeCameraEnabled;
  return (
    <View accessibilityLiveRegion="polite" className="gap-[10px] px-[16px] pt-[14px]">
      <Text className="text-center">
        {t(upgrade === 'own' ? 'social.callVideoAsked' : 'social.callVideoWished')}
      </Text>
      <Pressable
        accessibilityRole="switch"
        aria-checked={isOn}
        disabled={isDisabled}
        className="min-h-[44px] items-center justify-center rounded-[12px] border border-brand-accent px-[8px] py-[4px] active:opacity-70"
        onPress={props.onToggleVideoUpgradeCamera}
      >
        <Text size="sm" className="text-center">
          {t(isOn ? 'social.callJoinWithCamera' : 'social.callJoinWithout')}
        </Text>
      </Pressable>
      <View className="flex-row gap-[10px]">
        {upgrade === 'own' ? (
          <Decision label="common.cancel" action="cancel" props={props} screen={screen} />
        ) : (
          <>
            <Decision
              label="social.callVideoReject"
              action="reject"
              props={props}
              screen={screen}
            />
            <Decision
              label="social.callVideoAccept"
              action="accept"
              props={props}
              screen={screen}
            />
          </>
        )}
      </View>
    </View>
  );
}

interface DecisionProps extends VideoUpgradeProps {
  label: 'common.cancel' | 'social.callVideoReject' | 'social.callVideoAccept';
  action: 'accept' | 'reject' | 'cancel';
}

/**
 * The flex wrapper shares out the row: a lone cancel button takes the full width, while reject and
 * accept get equal parts.
 */
function Decision({ label, action, props, screen }: DecisionProps) {
  const t = useT();
  return (
    <View className="flex-1">
      <AppButton
        variant={action === 'accept' ? 'solid' : 'outline'}
        size="sm"
        text={t(label)}
        disabled={screen.isDisabled}
        onPress={() => props.onDecideVideoUpgrade(action)}
      />
    </View>
  );
}
