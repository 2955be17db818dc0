/*
 * Draws the symbol, the wordmark, a small cross and the partner's translated name in a row, all in
 * one ink.
 */
import { G, Path } from 'react-native-svg';
import { useT } from '@/ui/i18n/t';
import { zantSymbolPaths, zantWordmarkPaths } from './brandPaths';
import { CardText } from './CardText';

/** The product and its partner. */
export function UCardCoBrand({ x, y, ink }: { x: number; y: number; ink: string }) {
  const t = useT();
  // Inner positions count from the group's own origin, so x and y move the row as a whole. With x
  // at 25 the cross spans 145 to 150 and the partner's name starts at 166, whatever its
  // translation.
  return (
    <G transform={`translate(${x} ${y})`}>
      <G transform="scale(0.5713408298011377)">
        {zantSymbolPaths.map((path) => (
          <Path key={path} d={path} fill={ink} />
        ))}
      </G>
      <G transform="translate(22 4.5) scale(0.7833263393481605)">
        {zantWordmarkPaths.map((path) => (
          <Path key={path} d={path} fill={ink} />
        ))}
      </G>
      <Path
        d="M120 6.1L125 11.1M125 6.1L120 11.1"
        stroke={ink}
        strokeOpacity="0.75"
        strokeWidth="1.1"
        strokeLinecap="round"
      />
      <CardText face="strong" x="141" y="13.1" fontSize="11.5" letterSpacing="0.4" fill={ink}>
        {t('ucard.marudoBrand')}
      </CardText>
    </G>
  );
}
