/*
 * Shows the inputs for a topic's picture, region, name, category and description. They read from
 * the form controller and write through its edit function, apart from a new picture, which goes
 * through savePicture and has its own error below the row.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../../CommunityError';
import { CommunityField } from '../../CommunityField';
import { NativeImGroupAvatarRow } from '../../settings/NativeImGroupAvatarRow';
import { GroupTopicRegionField } from '../region/GroupTopicRegionField';
import type { TopicFormController } from './useTopicForm';

interface TopicProfileFieldsProps {
  groupId: string;
  form: TopicFormController;
}

/**
 * The longest entries that the fields take. Blanks at both ends count as well, since they are
 * trimmed only when a draft is built.
 */
const MAX_NAME = 80;
const MAX_CATEGORY = 40;
const MAX_DESCRIPTION = 500;

/** What members see of a topic. */
export function TopicProfileFields({ groupId, form }: TopicProfileFieldsProps) {
  const t = useT();
  // Two different locks: the category follows locked, and all the other inputs follow isFixed, so
  // the category can be open or closed apart from the rest.
  const { values, edit, isFixed, locked, upload } = form;
  // The profile is handed to edit as a whole, so each change spreads the present one first.
  // Without that, clearing the picture would lose the region, and choosing a region would lose the
  // picture.
  const { profile } = values;
  return (
    <>
      <NativeImGroupAvatarRow
        label={t('groupTopicProfile.avatar')}
        name={values.name}
        portraitUri={profile.portraitUri}
        canManage
        busy={isFixed}
        onSave={form.savePicture}
      />
      {profile.portraitUri ? (
        <AppButton
          variant="outline"
          size="sm"
          text={t('groupTopicProfile.clearAvatar')}
          disabled={isFixed}
          onPress={() => edit({ profile: { ...profile, portraitUri: '' } })}
        />
      ) : null}
      <CommunityError error={upload.error} />
      <GroupTopicRegionField
        groupId={groupId}
        region={profile.region}
        disabled={isFixed}
        onChange={(region) => edit({ profile: { ...profile, region } })}
      />
      <CommunityField
        label={t('groupTopics.name')}
        placeholder={t('groupTopics.namePlaceholder')}
        value={values.name}
        maxLength={MAX_NAME}
        editable={!isFixed}
        onChangeText={(name) => edit({ name })}
      />
      <CommunityField
        label={t('groupTopics.categoryName')}
        placeholder={t('groupTopics.categoryPlaceholder')}
        value={values.category}
        maxLength={MAX_CATEGORY}
        editable={!locked}
        onChangeText={(category) => edit({ category })}
      />
      <CommunityField
        label={t('groupTopics.description')}
        placeholder={t('groupTopics.descriptionPlaceholder')}
        value={values.description}
        maxLength={MAX_DESCRIPTION}
        multiline
        rows={2}
        editable={!isFixed}
        onChangeText={(description) => edit({ description })}
      />
    </>
  );
}
