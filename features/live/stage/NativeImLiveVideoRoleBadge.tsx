/*
 * Lays a role label over the top left corner of its parent, with wording, weight and background
 * all chosen by one flag. Touches pass through it to what lies beneath.
 */
import '@/ui/i18n/messages/liveStage';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface NativeImLiveVideoRoleBadgeProps {
  presenter: boolean;
  maxWidth?: number;
}

export function NativeImLiveVideoRoleBadge(props: NativeImLiveVideoRoleBadgeProps) {
  // The default is a share of the parent's width, a number is in points; text that is too long is
  // cut after one line.
  const { presenter, maxWidth = '86%' } = props;
  const t = useT();
  const { primaryBorder, overlayScrim, onGradient } = useBrandTokens();
  // The brand colour is thinned to 94 % opacity, while the scrim is used as the theme gives it.
  const backgroundColor = presenter ? rgbaFromHex(primaryBorder, 0.94) : overlayScrim;
  return (
    <View pointerEvents="none" style={[styles.badge, { backgroundColor, maxWidth }]}>
      <Text
        bold={presenter}
        numberOfLines={1}
        style={{ flexShrink: 1, color: onGradient, fontSize: 9, lineHeight: 13 }}
      >
        {t(presenter ? 'social.liveHostRole' : 'social.liveCohostRole')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    left: 5,
    top: 5,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    borderRadius: 8,
    paddingHorizontal: 5,
    paddingVertical: 1,
  },
});
