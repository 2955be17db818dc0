import { messageSearchHighlights } from '@/im/model/contacts/messageSearch';
import { Text } from '@/ui/text/Text';

interface NativeImSearchHighlightProps {
  value: string;
  query: string;
  muted?: boolean;
}

/** More than two lines hold; each match costs a text of its own, and a message may have thousands. */
const MAX_SHOWN = 500;

/** A text in which the query stands out. */
export function NativeImSearchHighlight(props: NativeImSearchHighlightProps) {
  const { value, query, muted = false } = props;
  let position = 0;
  const pieces = messageSearchHighlights(value.slice(0, MAX_SHOWN), query).map((piece) => {
    const start = position;
    position += piece.text.length;
    return { ...piece, start };
  });
  return (
    <Text
      numberOfLines={2}
      className={muted ? 'text-fg-muted' : 'text-fg-primary'}
      style={muted ? MUTED : PLAIN}
    >
      {pieces.map(({ text, match, start }) =>
        match ? (
          <Text key={start} className="text-brand-accent" style={muted ? MUTED : PLAIN}>
            {text}
          </Text>
        ) : (
          text
        ),
      )}
    </Text>
  );
}

const PLAIN = { fontSize: 13, lineHeight: 19 };
const MUTED = { fontSize: 11, lineHeight: 16 };
