/*
 * Renders a non-interactive front of a card inside its frame, from plain props and with defaults
 * for a virtual card in the standard finish. Screen readers meet it as one image with a composed
 * label, while the drawn content is hidden from them so that nothing is read twice.
 */
import '@/ui/i18n/messages/ucardArtwork';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { UCARD_STANDARD_FINISH, type UCardFinish } from '../records/cardValues';
import { cardShape, UCardFrame } from './UCardFrame';
import { UCardFront } from './UCardFront';

export interface UCardStillProps {
  nickname?: string;
  backgroundUri?: string;
  signatureUri?: string;
  physical?: boolean;
  finish?: UCardFinish;
  /** For thumbnails and tiles. */
  compact?: boolean;
}

/** A card's front as a picture. */
export function UCardStill(props: UCardStillProps) {
  const { physical = false, finish = UCARD_STANDARD_FINISH, compact = false } = props;
  const t = useT();
  // A missing or empty nickname is filtered out below, so the label then joins two parts instead
  // of leaving a stray comma.
  const label = [
    physical ? t('ucard.physical') : t('ucard.virtual'),
    props.nickname,
    t('ucard.previewOnly'),
  ];
  return (
    <UCardFrame compact={compact} caption={t('ucard.previewOnly')}>
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={label.filter(Boolean).join(', ')}
        style={cardShape(compact)}
      >
        <View aria-hidden style={{ flex: 1 }}>
          <UCardFront
            finish={finish}
            nickname={props.nickname}
            backgroundUri={props.backgroundUri}
            signatureUri={props.signatureUri}
          />
        </View>
      </View>
    </UCardFrame>
  );
}
