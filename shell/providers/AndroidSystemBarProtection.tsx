import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

interface AndroidSystemBarProtectionProps {
  backgroundColor: string;
  bottomBackgroundColor: string;
}

/** The system draws its bars over the app: these strips keep scrolled content from showing through. */
export function AndroidSystemBarProtection(props: AndroidSystemBarProtectionProps) {
  const { backgroundColor, bottomBackgroundColor } = props;
  const { top, bottom } = useSafeAreaInsets();
  return (
    <>
      {top > 0 ? (
        <View
          pointerEvents="none"
          style={[styles.strip, { top: 0, height: top, backgroundColor, zIndex: 100 }]}
        />
      ) : null}
      {bottom > 0 ? (
        <View
          pointerEvents="none"
          style={[
            styles.strip,
            { bottom: 0, height: bottom, backgroundColor: bottomBackgroundColor },
          ]}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ strip: { position: 'absolute', left: 0, right: 0 } });
