/*
 * Draws the front of a card as an optional photo with an SVG layer on top. The load state of the
 * photo decides whether body and marks are drawn for a photo or for the plain finish, so both
 * switch together.
 */
import { Image } from 'expo-image';
import { useId, useState } from 'react';
import { StyleSheet } from 'react-native';
import Svg from 'react-native-svg';
import type { UCardFinish } from '../records/cardValues';
import { UCARD_FINISH_MATERIALS } from './finishMaterials';
import { UCardBody } from './UCardBody';
import { UCardFrontMarks } from './UCardFrontMarks';

export interface UCardFrontProps {
  finish: UCardFinish;
  nickname?: string;
  backgroundUri?: string;
  signatureUri?: string;
}

/** Fills its box. A photo shows once it has loaded; until then, and if it fails, the finish does. */
export function UCardFront({ finish, nickname, backgroundUri, signatureUri }: UCardFrontProps) {
  const gradientId = `${useId().replaceAll(':', '')}-front`;
  // Holds the address that loaded, not a flag. If A has loaded and the prop changes to B, the
  // comparison below fails at once and the finish returns until B is in. For the same reason an
  // error clears just its own address, so a late failure of A can't undo B.
  const [loadedUri, setLoadedUri] = useState<string>();
  // The Boolean test is needed: without a photo both sides are undefined, and the comparison alone
  // would be true.
  const overPhoto = Boolean(backgroundUri) && loadedUri === backgroundUri;
  const material = UCARD_FINISH_MATERIALS[finish];
  return (
    <>
      {backgroundUri ? (
        <Image
          key={backgroundUri}
          source={{ uri: backgroundUri }}
          cachePolicy="none"
          contentFit="cover"
          style={StyleSheet.absoluteFill}
          onLoad={() => setLoadedUri(backgroundUri)}
          onError={() => setLoadedUri((uri) => (uri === backgroundUri ? undefined : uri))}
        />
      ) : null}
      <Svg width="100%" height="100%" viewBox="0 0 350 220" style={StyleSheet.absoluteFill}>
        <UCardBody material={material} gradientId={gradientId} overPhoto={overPhoto} />
        <UCardFrontMarks
          material={material}
          overPhoto={overPhoto}
          nickname={nickname}
          signatureUri={signatureUri}
        />
      </Svg>
    </>
  );
}
