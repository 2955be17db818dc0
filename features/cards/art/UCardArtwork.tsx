import { UCARD_STANDARD_FINISH } from '../records/cardValues';
import { UCardFlippable } from './UCardFlippable';
import { UCardStill, type UCardStillProps } from './UCardStill';

interface UCardArtworkProps extends UCardStillProps {
  /** A tap turns the card, and another finish runs over it as a gleam. */
  interactive?: boolean;
}

/** The card as its holder designed it. */
export function UCardArtwork({ interactive = false, ...card }: UCardArtworkProps) {
  if (!interactive || card.compact) return <UCardStill {...card} />;
  const { finish = UCARD_STANDARD_FINISH, physical = false } = card;
  return <UCardFlippable {...card} finish={finish} physical={physical} />;
}
