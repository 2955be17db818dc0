/**
 * Splits a list of actions into up to three tiles and cards for the rest. Both follow the order of
 * the input, not that of `TILES`.
 */
const TILES: readonly string[] = ['retry', 'reply', 'forward', 'copy', 'favorite'];
const MOST_TILES = 3;

interface Action {
  readonly id: string;
  readonly destructive?: boolean;
}

/** Each card holds neighbours that are equally harmful. */
export function arrangeActions<T extends Action>(actions: readonly T[]) {
  const tiles = actions.filter(({ id }) => TILES.includes(id)).slice(0, MOST_TILES);
  const cards: T[][] = [];
  for (const action of actions) {
    if (tiles.includes(action)) continue;
    const card = cards.at(-1);
    // Strict comparison: an action without `destructive` and one where it is false go to different
    // cards.
    if (card && card[0]?.destructive === action.destructive) card.push(action);
    else cards.push([action]);
  }
  return { tiles, cards };
}
