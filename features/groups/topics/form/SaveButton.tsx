/*
 * Draws the save action of the topic form as a spinner, a retry or a plain save, all from the
 * state of the form controller.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TopicFormController } from './useTopicForm';

/** In the header; after a creation without an outcome it sends the same again. */
export function SaveButton({ form }: { form: TopicFormController }) {
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const { muted } = useTextTokens();
  // The text colour follows canSave by hand, because the classes of the button have no look for
  // the disabled state. While saving is busy the spinner replaces the text.
  const { canSave, saving, intent, save } = form;
  return (
    <Pressable
      accessibilityLabel={t('groupTopics.save')}
      disabled={!canSave}
      className="min-h-[44px] min-w-[44px] items-center justify-center active:opacity-65"
      onPress={save}
    >
      {saving.busy ? (
        <Spinner size="small" />
      ) : (
        <Text className="font-semibold" style={{ color: canSave ? primaryBorder : muted }}>
          {t(intent.pending ? 'common.retry' : 'groupTopics.save')}
        </Text>
      )}
    </Pressable>
  );
}
