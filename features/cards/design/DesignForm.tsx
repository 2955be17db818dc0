/*
 * Lays out the fields of a card design: the finish for everybody, nickname and background where
 * custom designs are allowed, and a signature where it is offered. The form keeps no state of its
 * own. Each field reads from the editor and writes back to it, and the last button leads on to the
 * editor's review step. While the editor is busy, all of them are disabled together.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import PenLine from 'lucide-react-native/icons/pen-line';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { UCardFinishSelector } from '../art/UCardFinishSelector';
import { UCardField } from '../kit/UCardField';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import { ucardImageBase64Bytes } from '../records/backgroundImage';
import { UCARD_DESIGN_NICKNAME_MAX_LENGTH } from '../records/design';
import { DESIGN_LIMITS } from './designFailure';
import type { DesignEditor } from './useDesignEditor';

interface DesignFormProps {
  editor: DesignEditor;
  error: string | null;
  isCustom: boolean;
  hasSignature: boolean;
}

export function DesignForm({ editor, error, isCustom, hasSignature }: DesignFormProps) {
  const t = useT();
  // The button needs a usable nickname: null stands for one that was refused, so going on is
  // blocked for as long as the field shows its error. The `error` text above it is for display and
  // blocks nothing.
  return (
    <>
      <Box className="gap-[10px]">
        <UCardSectionTitle title={t('ucard.diy.color')} />
        <UCardFinishSelector
          value={editor.finish}
          onChange={editor.setFinish}
          disabled={editor.busy}
        />
      </Box>
      {isCustom ? (
        <>
          <Nickname editor={editor} />
          <Background editor={editor} />
        </>
      ) : null}
      {hasSignature ? <Signature editor={editor} /> : null}
      {error ? (
        <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
          {error}
        </Text>
      ) : null}
      <GradientButton
        text={t('ucard.diy.review')}
        disabled={editor.busy || editor.nickname === null}
        onPress={editor.review}
      />
    </>
  );
}

function Nickname({ editor }: { editor: DesignEditor }) {
  const t = useT();
  // The field shows the raw `nicknameInput`, so a refused text stays in place to be corrected;
  // `nickname` is what the editor made of it.
  const isInvalid = editor.nickname === null;
  // The field's `maxLength` is only a rough stop. Text length counts UTF-16 units, and many emoji
  // take two: were the limit 10, ten such emoji would need 20 units. Whether the name is really
  // too long shows in `nickname`.
  return (
    <Box className="gap-[6px]">
      <UCardField
        label={t('ucard.diy.nickname')}
        placeholder={t('ucard.diy.nicknamePlaceholder')}
        value={editor.nicknameInput}
        onChangeText={editor.setNicknameInput}
        maxLength={2 * UCARD_DESIGN_NICKNAME_MAX_LENGTH}
        disabled={editor.busy}
      />
      {isInvalid ? (
        <Text accessibilityRole="alert" className="text-[12px] text-error-500">
          {t('ucard.diy.nicknameInvalid', DESIGN_LIMITS)}
        </Text>
      ) : (
        <Text className={ucardStyles.footnote}>{t('ucard.diy.nicknameHelp', DESIGN_LIMITS)}</Text>
      )}
    </Box>
  );
}

function Background({ editor }: { editor: DesignEditor }) {
  const t = useT();
  // `step` tells which picture is being prepared: "pick" is the background, "signature" the
  // signature. Both sections are disabled meanwhile, but only the one at work changes its label.
  const { background, busy, step } = editor;
  const choose = background ? t('ucard.diy.replaceImage') : t('ucard.diy.chooseImage');
  // The size shown is that of the decoded picture and not of its base64 text, in units of 1000
  // bytes and rounded up: 245,300 bytes read as 246.
  return (
    <Box className="gap-[6px]">
      <UCardSectionTitle title={t('ucard.diy.background')} />
      <Text className={ucardStyles.footnote}>{t('ucard.diy.backgroundHelp', DESIGN_LIMITS)}</Text>
      <Text className={ucardStyles.footnote}>
        {t('ucard.diy.backgroundResolution', DESIGN_LIMITS)}
      </Text>
      <Text className={ucardStyles.footnote}>{t('ucard.diy.backgroundSource', DESIGN_LIMITS)}</Text>
      {background ? (
        <Text className={ucardStyles.footnote}>
          {t('ucard.diy.backgroundRetained', {
            sizeKB: Math.ceil(ucardImageBase64Bytes(background.base64) / 1000),
          })}
        </Text>
      ) : null}
      <PictureActions
        icon={ImageIcon}
        choose={step === 'pick' ? t('ucard.diy.preparing') : choose}
        remove={background ? t('ucard.diy.removeImage') : null}
        disabled={busy}
        onChoose={() => void editor.pickBackground()}
        onRemove={editor.removeBackground}
      />
    </Box>
  );
}

function Signature({ editor }: { editor: DesignEditor }) {
  const t = useT();
  // Works like the background section, with its own step name, so preparing a background leaves
  // this label alone.
  const { signature, busy, step } = editor;
  const choose = signature ? t('ucard.diy.replaceSignature') : t('ucard.diy.chooseSignature');
  return (
    <Box className="gap-[6px]">
      <UCardSectionTitle title={t('ucard.diy.signature')} caption={t('ucard.diy.signatureHelp')} />
      <PictureActions
        icon={PenLine}
        choose={step === 'signature' ? t('ucard.diy.preparing') : choose}
        remove={signature ? t('ucard.diy.removeSignature') : null}
        disabled={busy}
        onChoose={() => void editor.pickSignature()}
        onRemove={editor.removeSignature}
      />
    </Box>
  );
}

interface PictureActionsProps {
  icon: typeof ImageIcon;
  /**
   * Already translated, and swapped by the caller while a picture is being prepared.
   */
  choose: string;
  /** Null without a picture. */
  remove: string | null;
  disabled: boolean;
  onChoose: () => void;
  onRemove: () => void;
}

/**
 * The remove action depends on its label alone: the caller passes null when there is nothing to
 * remove. `disabled` holds for both actions, so a picture can't be removed while another one is
 * being prepared.
 */
function PictureActions(props: PictureActionsProps) {
  const { icon, choose, remove, disabled, onChoose, onRemove } = props;
  return (
    <Box className="flex-row flex-wrap gap-[8px]">
      <UCardTextAction icon={icon} label={choose} disabled={disabled} onPress={onChoose} />
      {remove ? (
        <UCardTextAction
          subtle
          icon={Trash2}
          label={remove}
          disabled={disabled}
          onPress={onRemove}
        />
      ) : null}
    </Box>
  );
}
