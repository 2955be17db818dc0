/*
 * Draws the marks on the front: orbits, mascot, brands, chip, nickname and signature, at fixed
 * places in the 350 by 220 drawing. A loaded photo swaps the ink and drops the orbits, while the
 * chip keeps its colours. Nickname and signature share the lower left corner, so their positions
 * depend on each other.
 */
import { Ellipse, G, Image, Path, Rect } from 'react-native-svg';
import { CardText } from './CardText';
import type { UCardFinishMaterial } from './finishMaterials';
import { UCardCoBrand } from './UCardCoBrand';
import { UCardMascot } from './UCardMascot';

interface UCardFrontMarksProps {
  material: UCardFinishMaterial;
  overPhoto: boolean;
  nickname?: string;
  signatureUri?: string;
}

/** What is printed on the front. */
export function UCardFrontMarks(props: UCardFrontMarksProps) {
  const { material, overPhoto, nickname, signatureUri } = props;
  const ink = overPhoto ? material.photo.ink : material.ink;
  // A signature fills the band from y 168 to 202, so the nickname's baseline moves from 172 up to
  // 160 to clear it. Above 12 code points the nickname shrinks from 12 to 10.
  return (
    <G>
      {overPhoto ? null : <Orbits color={material.line} />}
      <UCardMascot ink={ink} />
      <UCardCoBrand x={25} y={22} ink={ink} />
      <CardText
        face="heavy"
        x="325"
        y="36"
        textAnchor="end"
        fontStyle="italic"
        fontSize="19"
        fill={ink}
      >
        VISA
      </CardText>
      <Chip colors={material.chip} />
      {nickname ? (
        <CardText
          face="strong"
          x="25"
          y={signatureUri ? 160 : 172}
          fontSize={[...nickname].length > 12 ? 10 : 12}
          fill={ink}
        >
          {nickname}
        </CardText>
      ) : null}
      {signatureUri ? (
        <Image
          href={{ uri: signatureUri }}
          x="25"
          y="168"
          width="138"
          height="34"
          preserveAspectRatio="xMinYMid meet"
        />
      ) : null}
    </G>
  );
}

/**
 * Each centre lies 12 further left and 5 lower than the one before. They sit near the right edge,
 * so large parts of the ellipses run past the drawing and are cut off. The cx values double as
 * React keys and must differ.
 */
const ORBITS = [
  { cx: 365, cy: 165 },
  { cx: 353, cy: 170 },
  { cx: 341, cy: 175 },
];

function Orbits({ color }: { color: string }) {
  return (
    <G transform="rotate(-35 300 150)" fill="none" stroke={color} strokeWidth="0.7">
      {ORBITS.map((centre) => (
        <Ellipse key={centre.cx} {...centre} rx="122" ry="149" />
      ))}
    </G>
  );
}

/**
 * The engraved lines are absolute coordinates made for the plate, which spans 25 to 60 across and
 * 94 to 120 down; moving the plate alone would leave them behind. The three arcs from x 71 on
 * stand beside it and use the signal colour.
 */
function Chip({ colors }: { colors: UCardFinishMaterial['chip'] }) {
  return (
    <G fill="none">
      <Rect
        x="25"
        y="94"
        width="35"
        height="26"
        rx="5"
        fill={colors.face}
        stroke={colors.engraving}
        strokeWidth="0.55"
        strokeOpacity="0.62"
      />
      <Path
        d="M25 102.5H35.5M25 111.5H35.5M49.5 102.5H60M49.5 111.5H60M42.5 94V100M42.5 114V120M35.5 100H49.5V114H35.5Z"
        stroke={colors.engraving}
        strokeWidth="0.7"
        strokeOpacity="0.78"
      />
      <Path
        d="M71 101Q74 105 71 109M76 98Q81 105 76 112M81 95Q88 105 81 115"
        stroke={colors.signal}
        strokeWidth="1.2"
        strokeLinecap="round"
      />
    </G>
  );
}
