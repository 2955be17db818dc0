import { Text } from 'react-native';
import { getFontFaceStyle, PlexScansWeightMap } from '../text/fontFaces';

/** The product's name as it is written everywhere: never translated, never scaled. */
export function LogoText({ color }: { color: string }) {
  return (
    <Text
      allowFontScaling={false}
      style={[
        getFontFaceStyle(PlexScansWeightMap.bold, '700'),
        { color, fontSize: 32, lineHeight: 40, letterSpacing: -0.6 },
      ]}
    >
      Zanthorel
    </Text>
  );
}
