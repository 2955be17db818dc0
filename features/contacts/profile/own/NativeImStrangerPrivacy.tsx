/*
 * Draws a switch for blocking strangers. A StrangerPrivacy object holds the state: the component
 * loads it after mounting, subscribes to its changes and passes each press to its update. A
 * failure shows as an alert line under the switch.
 */
import '@/ui/i18n/messages/profileEditing';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import {
  SETTINGS_MENU_DESCRIPTION_TEXT_STYLE,
  SETTINGS_MENU_TITLE_TEXT_STYLE,
} from '@/ui/page/settingsMenuMetrics';
import { useSettingsMenuTypography } from '@/ui/page/useSettingsMenuTypography';
import { ToggleSwitch } from '@/ui/rows/ToggleSwitch';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { StrangerPrivacy } from './StrangerPrivacy';

/** Shows one user's setting: another user needs another `key`. */
export function NativeImStrangerPrivacy() {
  const t = useT();
  const { rowStyle } = useSettingsMenuTypography();
  const { errorAccent } = useBrandTokens();
  // The initialiser runs for the mount, not for each render, so the renders share one object. Only
  // a new mount makes another, which is why another user needs another key.
  const [privacy] = useState(() => new StrangerPrivacy());
  // The void turns the promise into undefined, as React expects an effect to return nothing or a
  // clean-up function.
  useEffect(() => void privacy.load(), [privacy]);
  // Both functions are passed without their object, so they must not rely on the caller for this.
  // React also needs getState to return the same value until something changes, or it would keep
  // rendering. A null blockStrangers draws the switch off and disabled.
  const { blockStrangers, isUpdating, hasFailed } = useSyncExternalStore(
    privacy.subscribe,
    privacy.getState,
  );
  const label = t('imProfile.blockStrangers');
  return (
    <View style={rowStyle}>
      <View className="flex-row items-center gap-[12px]">
        <View className="min-w-0 flex-1 gap-[2px]">
          <Text className="text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
            {label}
          </Text>
          <Text className="text-fg-secondary" style={SETTINGS_MENU_DESCRIPTION_TEXT_STYLE}>
            {t('imProfile.blockStrangersHint')}
          </Text>
        </View>
        <ToggleSwitch
          accessibilityLabel={label}
          value={blockStrangers === true}
          disabled={blockStrangers === null || isUpdating}
          onValueChange={(isOn) => void privacy.update(isOn)}
        />
      </View>
      {hasFailed ? (
        <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
          {t('imProfile.strangerPrivacyFailed')}
        </Text>
      ) : null}
    </View>
  );
}
