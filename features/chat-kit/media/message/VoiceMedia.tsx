/*
 * Draws a voice message and joins two helpers: the media resource, which fetches the recording,
 * and a VoicePlayback, which plays it. The resource is handed to the playback in an effect, and
 * the playback's state comes back through a store subscription. Fetching and playing fail
 * separately, so each has its own notice. Leaving the screen disconnects the playback, which
 * releases its player.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useNativeImMediaResource } from '../useNativeImMediaResource';
import { LONG_PRESS_MS } from './mediaSizes';
import { VoicePlayback } from './VoicePlayback';

interface VoiceMediaProps {
  uri: string;
  localUri?: string;
  /** In seconds. */
  duration?: number;
  /** Nobody could tell where the recording lies. */
  hasNoAddress: boolean;
  /**
   * VoicePlayback calls it when it has no player yet, so a recording nobody plays isn't asked for
   * here.
   */
  resolveOriginal: () => Promise<string | undefined>;
  maxWidth: number;
  onLongPress?: () => void;
}

/**
 * Mere decoration, not taken from the recording. The heights must differ from each other, as each
 * one is also its bar's React key.
 */
const WAVE = [5, 9, 13, 8, 11, 6];

/** A voice message with its one button. */
export function VoiceMedia(props: VoiceMediaProps) {
  // Without a known length the label reads 1″.
  const { uri, localUri, duration = 1, resolveOriginal, maxWidth, onLongPress } = props;
  const t = useT();
  const { primary, secondary } = useTextTokens();
  const color = useThemeTokenMode() === 'dark' ? primary : secondary;
  const resource = useNativeImMediaResource(uri, localUri, undefined, 'audio');
  const { active, isCurrent, run, busy, error } = resource;
  // Scope and address make up the key, so that another recording doesn't take over this one's
  // player or its failure.
  const voice = useScopedObject(`${resource.scope}:${uri}`, () => new VoicePlayback());
  // The playback changes outside React, when a player stops by itself for instance; the
  // subscription is what redraws the button.
  const { isPlaying, failure } = useSyncExternalStore(voice.subscribe, voice.getState);
  // May run often, as `resolveOriginal` can be new at each render. That is why it has no cleanup:
  // connect merely replaces the input, and a playing voice plays on.
  useLayoutEffect(() => {
    voice.connect({ resource: { active, isCurrent, run }, resolveSource: resolveOriginal });
  }, [voice, active, isCurrent, run, resolveOriginal]);
  // Kept apart from the effect above so that the player is released when the playback changes or
  // the view goes, and not whenever a function is new.
  useLayoutEffect(() => () => voice.disconnect(), [voice]);
  // A failed fetch leaves the button usable for another try; a `failure` of the player disables
  // it.
  const hasFailed = !busy && (error || props.hasNoAddress);
  return (
    <Pressable
      accessibilityLabel={t(isPlaying ? 'social.messageVoicePause' : 'social.messageVoicePlay')}
      disabled={!active || failure !== null}
      onPress={voice.toggle}
      onLongPress={onLongPress}
      delayLongPress={LONG_PRESS_MS}
      style={[styles.bubble, { maxWidth }]}
    >
      <View style={styles.sign}>
        {busy ? (
          <Spinner size="small" />
        ) : (
          <Icon as={isPlaying ? Pause : Play} size={14} color={color} />
        )}
      </View>
      <Text style={[styles.label, { color }]}>{`${duration}″`}</Text>
      {failure ? (
        <Text selectable style={[styles.notice, { color }]}>
          {failure.code}
        </Text>
      ) : null}
      {hasFailed ? (
        <Text style={[styles.notice, { color }]}>{t('social.mediaDownloadFailed')}</Text>
      ) : null}
      <View style={styles.wave}>
        {WAVE.map((height) => (
          <View key={height} style={[styles.bar, { height, backgroundColor: secondary }]} />
        ))}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bubble: {
    minWidth: 100,
    minHeight: 36,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
  },
  sign: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 14, lineHeight: 20 },
  notice: { fontSize: 12, lineHeight: 17 },
  wave: { flexDirection: 'row', alignItems: 'center', gap: 2, opacity: 0.75 },
  bar: { width: 2, borderRadius: 1 },
});
