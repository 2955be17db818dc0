import { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { GRADIENT_OFFSETS, type UCardFinishMaterial } from './finishMaterials';

interface UCardBodyProps {
  material: UCardFinishMaterial;
  /** Cards on one screen must not share a gradient. */
  gradientId: string;
  /** Covers a photo with a veil in place of the finish. */
  overPhoto?: boolean;
}

const RULES = Array.from({ length: 44 }, (_, index) => `M1 ${2 + index * 5}H349`).join('');

/** The card's surface, on which both faces are drawn. */
export function UCardBody({ material, gradientId, overPhoto = false }: UCardBodyProps) {
  const { photo, ink, stops } = material;
  return (
    <G>
      <Defs>
        <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="0.45">
          {stops.map((color, index) => (
            <Stop
              key={GRADIENT_OFFSETS[index]}
              offset={GRADIENT_OFFSETS[index]}
              stopColor={color}
            />
          ))}
        </LinearGradient>
      </Defs>
      <Rect
        x="0.6"
        y="0.6"
        width="348.8"
        height="218.8"
        rx="13"
        fill={overPhoto ? photo.tint : `url(#${gradientId})`}
        fillOpacity={overPhoto ? photo.opacity : 1}
        stroke={overPhoto ? photo.ink : ink}
        strokeOpacity="0.4"
        strokeWidth="0.7"
      />
      {overPhoto ? null : <Path d={RULES} stroke={ink} strokeWidth="0.35" strokeOpacity="0.045" />}
    </G>
  );
}
