/*
 * Draws the form for a new post: text field, chosen media, mention chips, and the buttons for
 * picking media and publishing. The draft lives in a composer object outside React, which this
 * component subscribes to and whose methods the controls call directly. A finished post and any
 * error text leave through the callbacks handed over at creation. While the composer is busy, the
 * field, the chips and both buttons are disabled; the media grid gets no such flag.
 */
import '@/ui/i18n/messages/socialFeed';
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useSyncExternalStore } from 'react';
import { View } from 'react-native';
import type { ImMentionTarget } from '@/im/model/social/mentionTarget';
import type { ImSocialPost } from '@/im/model/social/socialPost';
import {
  createSocialComposer,
  isSocialPostFilled,
  MAX_SOCIAL_MEDIA,
} from '@/im/session/social/socialComposer';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { NativeImSocialMediaGrid } from '../../chat-kit/NativeImSocialMediaGrid';
import { MentionChips } from './MentionChips';
import { styles } from './socialStyles';

interface NativeImSocialComposerProps {
  following: readonly ImMentionTarget[];
  onPublished: (post: ImSocialPost) => void;
  onError: (text: string) => void;
}

/**
 * Enforced by the field itself through maxLength, counted in characters.
 */
const MAX_TEXT = 2000;

export function NativeImSocialComposer(props: NativeImSocialComposerProps) {
  const { following, onPublished, onError } = props;
  const t = useT();
  const isCurrent = useNativeImOperationScope('social-composer');
  // The composer is tied to isCurrent, which it also receives, so that work still running can tell
  // whether its result is wanted.
  const composer = useScopedObject(isCurrent, () =>
    createSocialComposer({ isCurrent, onPublished, onError }),
  );
  // Both functions are passed without their object, so they must work without this; the same goes
  // for write, removeMedia and toggleMention below.
  const state = useSyncExternalStore(composer.subscribe, composer.getSnapshot);
  // The whole state is kept as well, because isSocialPostFilled decides from it whether there is
  // something to publish. The media button has its own limit: it goes dead once media holds
  // MAX_SOCIAL_MEDIA entries.
  const { text, media, mentioned, busy } = state;
  return (
    <View className="bg-brand-action-surface" style={styles.card}>
      <Input isDisabled={busy} style={{ minHeight: 64, maxHeight: 120 }}>
        <InputField
          accessibilityLabel={t('social.feedPublishHint')}
          placeholder={t('social.feedPublishHint')}
          multiline
          maxLength={MAX_TEXT}
          textAlignVertical="top"
          value={text}
          onChangeText={composer.write}
          style={{ fontSize: 14, lineHeight: 20, paddingVertical: 10 }}
        />
      </Input>
      <NativeImSocialMediaGrid items={media} onRemove={composer.removeMedia} />
      <MentionChips
        following={following}
        mentioned={mentioned}
        disabled={busy}
        onToggle={composer.toggleMention}
      />
      <View className="flex-row flex-wrap items-center justify-between gap-[8px]">
        <AppButton
          variant="ghost"
          intent="neutral"
          size="sm"
          className="w-auto"
          leadingIcon={<Icon as={ImagePlus} size={18} className="text-fg-secondary" />}
          text={t('social.chooseMedia')}
          disabled={busy || media.length >= MAX_SOCIAL_MEDIA}
          onPress={() => void composer.pickMedia()}
        />
        <AppButton
          size="sm"
          className="w-auto px-[20px]"
          text={t(busy ? 'social.mediaUploading' : 'social.feedPublishAction')}
          disabled={busy || !isSocialPostFilled(state)}
          onPress={() => void composer.publish()}
        />
      </View>
    </View>
  );
}
