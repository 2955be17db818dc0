import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';

interface ShopActionProps {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  secondary?: boolean;
}

export function ShopAction(props: ShopActionProps) {
  const { text, onPress, disabled = false, loading = false, secondary = false } = props;
  const { gold, onGold, mutedSurface, primary } = socialShopTheme;
  const color = secondary ? primary : onGold;
  const isOff = disabled || loading;
  return (
    <Pressable
      disabled={isOff}
      aria-busy={loading}
      className="active:opacity-80"
      style={[
        styles.action,
        { backgroundColor: secondary ? mutedSurface : gold },
        isOff && styles.off,
      ]}
      onPress={onPress}
    >
      {loading ? <Spinner size="small" color={color} /> : null}
      <Text style={[styles.text, { color }]}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  action: {
    minHeight: 50,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 14,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  off: { opacity: 0.45 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', textAlign: 'center' },
});
