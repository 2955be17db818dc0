/*
 * Draws the back of a card in SVG: brand marks, a dark stripe, field labels and placeholder
 * values. Coordinates are fixed for the 350 by 220 drawing that the caller sets up, and everything
 * but the stripe takes the material's ink. The nickname is the one variable text, and its size
 * shrinks with its length.
 */
import { G, Path, Rect } from 'react-native-svg';
import { CardText } from './CardText';
import type { UCardFinishMaterial } from './finishMaterials';
import { UCardCoBrand } from './UCardCoBrand';

/**
 * Each x matches the value drawn below it, so a label and its value have to be moved together. The
 * text also serves as the React key and must stay unique.
 */
const LABELS = [
  { x: 25, y: 107, text: 'CARD NUMBER' },
  { x: 25, y: 166, text: 'CARDHOLDER' },
  { x: 182, y: 166, text: 'VALID THRU' },
  { x: 264, y: 166, text: 'CVV' },
];

interface UCardBackFaceProps {
  material: UCardFinishMaterial;
  nickname?: string;
}

/** The back's marks; they never show a real card's data. */
export function UCardBackFace({ material: { ink }, nickname }: UCardBackFaceProps) {
  return (
    <G>
      <UCardCoBrand x={25} y={20} ink={ink} />
      <Rect x="1" y="54" width="348" height="31" fill="#151518" />
      <Path d="M1 54.5H349M1 84.5H349" stroke={ink} strokeOpacity="0.18" />
      {LABELS.map(({ text, ...place }) => (
        <CardText key={text} {...place} fontSize="7" letterSpacing="1.2" opacity="0.82" fill={ink}>
          {text}
        </CardText>
      ))}
      <CardText face="digits" x="25" y="129" fontSize="15" letterSpacing="2.2" fill={ink}>
        •••• •••• •••• ••••
      </CardText>
      <Path d="M25 145H325" stroke={ink} strokeOpacity="0.22" />
      <CardText
        face="strong"
        x="25"
        y="187"
        fontSize={holderSize(nickname)}
        letterSpacing={nickname ? 0 : 0.8}
        fill={ink}
      >
        {nickname || 'NAME ON CARD'}
      </CardText>
      <CardText face="digits" x="182" y="187" fontSize="11" fill={ink}>
        MM/YY
      </CardText>
      <CardText face="digits" x="264" y="187" fontSize="11" letterSpacing="1.1" fill={ink}>
        •••
      </CardText>
    </G>
  );
}

/** A long name still ends before the expiry. */
function holderSize(nickname = ''): number {
  // Spreading counts code points, so a simple emoji counts as one where length would say two. Up
  // to 12 give size 10, 13 to 15 give 9, and 16 or more give 8.
  const { length } = [...nickname];
  if (length > 15) return 8;
  return length > 12 ? 9 : 10;
}
