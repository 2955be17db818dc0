import { View } from 'react-native';
import { redPacketTheme } from './redPacketTheme';

/** A closed envelope with its golden seal. */
export function RedPacketMark({ size = 40 }: { size?: number }) {
  const { red, gold } = redPacketTheme;
  const width = size * 0.78;
  const seal = size * 0.3;
  return (
    <View
      aria-hidden
      className="items-center overflow-hidden"
      style={{
        width,
        height: size,
        borderRadius: size * 0.12,
        borderWidth: 1,
        borderColor: gold,
        backgroundColor: red,
      }}
    >
      <View
        className="absolute border"
        style={{
          top: -width * 0.75,
          width: width * 1.5,
          height: width * 1.25,
          borderRadius: width,
          borderColor: gold,
        }}
      />
      <View
        style={{
          marginTop: width * 0.5 - seal / 2,
          width: seal,
          height: seal,
          borderRadius: seal,
          backgroundColor: gold,
        }}
      />
    </View>
  );
}
