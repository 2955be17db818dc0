/*
 * Shows a card with two faces that a press turns over, with a caption below. The flipped state
 * drives the styles from useFlip as well as the spoken label and the caption, so picture and words
 * change together. The front shares its drawing with UCardFront, while the back is drawn here from
 * the same finish and nickname.
 */
import '@/ui/i18n/messages/ucardArtwork';
import { useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg from 'react-native-svg';
import { useT } from '@/ui/i18n/t';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCARD_FINISH_MATERIALS } from './finishMaterials';
import { UCardBackFace } from './UCardBackFace';
import { UCardBody } from './UCardBody';
import { cardShape, UCardFrame } from './UCardFrame';
import { UCardFront, type UCardFrontProps } from './UCardFront';
import { UCardSheen } from './UCardSheen';
import { useFlip } from './useFlip';
import { useUCardReducedMotion } from './useUCardReducedMotion';

interface UCardFlippableProps extends UCardFrontProps {
  physical: boolean;
}

/** A card that a tap turns over. */
export function UCardFlippable({ physical, ...front }: UCardFlippableProps) {
  const t = useT();
  const reducedMotion = useUCardReducedMotion();
  const [flipped, setFlipped] = useState(false);
  const { frontStyle, backStyle } = useFlip(flipped, reducedMotion);
  const kind = physical ? t('ucard.physical') : t('ucard.virtual');
  // The drawing is hidden from screen readers, so this label is all they get. While the front
  // shows, flipped && yields false, and filter(Boolean) drops that as well as a missing nickname:
  // what remains is the kind, any nickname and the hint to show the back.
  const label = [
    kind,
    front.nickname,
    flipped && t('ucard.preview.backPlaceholder'),
    flipped ? t('ucard.preview.showFront') : t('ucard.preview.showBack'),
  ];
  const caption = [
    kind,
    t('ucard.preview.tapToFlip'),
    flipped ? t('ucard.preview.backPlaceholder') : t('ucard.previewOnly'),
  ];
  return (
    <UCardFrame compact={false} caption={caption.join(' · ')}>
      <Pressable
        accessibilityLabel={label.filter(Boolean).join(', ')}
        onPress={() => setFlipped(!flipped)}
        style={{ width: '100%' }}
      >
        <View aria-hidden importantForAccessibility="no-hide-descendants">
          <Animated.View style={[cardShape(false), styles.face, frontStyle]}>
            <UCardFront {...front} />
            {reducedMotion ? null : <UCardSheen look={`${front.finish} ${physical}`} />}
          </Animated.View>
          <Animated.View
            style={[cardShape(false), styles.face, StyleSheet.absoluteFill, backStyle]}
          >
            <Back {...front} />
          </Animated.View>
        </View>
      </Pressable>
    </UCardFrame>
  );
}

function Back({ finish, nickname }: UCardFrontProps) {
  // Colons that useId may put in are removed because the id is used inside url(#…). The suffix
  // sets it apart from the front's gradient.
  const gradientId = `${useId().replaceAll(':', '')}-back`;
  const material = UCARD_FINISH_MATERIALS[finish];
  return (
    <Svg width="100%" height="100%" viewBox="0 0 350 220">
      <UCardBody material={material} gradientId={gradientId} />
      <UCardBackFace material={material} nickname={nickname} />
    </Svg>
  );
}

/**
 * Both faces stay mounted, with the back lying over the front. Without this a face turned away
 * would show through in mirror image.
 */
const styles = StyleSheet.create({ face: { backfaceVisibility: 'hidden' } });
