/*
 * Shows a photo behind the card's frame and hands back the chosen part as a crop, without cutting
 * anything itself. The frame and the toolbar share one framing object; each change in its store
 * renders the editor again, which works out the crop anew. The same crop goes to the frame, the
 * toolbar, the size text and onApply, so what is applied matches what is shown.
 */
import { useState } from 'react';
import { useStore } from 'zustand';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ucardStyles } from '../kit/ucardStyles';
import { resolveUCardBackgroundCrop, type UCardBackgroundCrop } from '../records/backgroundImage';
import { CropFrame, type PhotoState } from './CropFrame';
import { CropToolbar } from './CropToolbar';
import { createCropFraming } from './createCropFraming';
import type { UCardBackgroundSource } from './pickBackground';

interface UCardBackgroundCropEditorProps {
  photo: UCardBackgroundSource;
  busy: boolean;
  error: string | null;
  onCancel: () => void;
  onApply: (crop: UCardBackgroundCrop) => void;
}

/** Lets the user choose which part of a photo becomes the card's background. */
export function UCardBackgroundCropEditor(props: UCardBackgroundCropEditorProps) {
  const { photo, busy } = props;
  const t = useT();
  // The initializer runs once per mount, which keeps zoom and position across renders. It also
  // ties the framing to the first photo, so another photo needs a new mount.
  const [framing] = useState(() => createCropFraming(photo));
  const state = useStore(framing.store);
  const [photoState, setPhotoState] = useState<PhotoState>('loading');
  // Stays 0 until CropFrame reports a width. Gestures divide the crop's width by it: 700 pixels in
  // a frame of 350 move 2 pixels per point, while 0 would give infinity.
  const [frameWidth, setFrameWidth] = useState(0);
  const crop = resolveUCardBackgroundCrop(photo.width, photo.height, state.framing, state.rotation);
  // Holds back gestures, toolbar and apply together. Cancel waits only for busy, so the user can
  // leave a photo that is loading or has failed.
  const isEnabled = !busy && photoState === 'loaded' && frameWidth > 0;
  const unreadable = photoState === 'failed' ? t('ucard.diy.imageErrors.invalid') : null;
  // One message at a time: an error from outside goes before that of an unreadable photo.
  const error = props.error ?? unreadable;
  return (
    <Box className="gap-[16px]">
      <Box className="gap-[4px]">
        <Text accessibilityRole="header" className="text-[18px] font-semibold text-fg-primary">
          {t('ucard.design.cropTitle')}
        </Text>
        <Text className={ucardStyles.body}>{t('ucard.design.cropHint')}</Text>
      </Box>
      <CropFrame
        photo={photo}
        crop={crop}
        framing={framing}
        isEnabled={isEnabled}
        width={frameWidth}
        onWidth={setFrameWidth}
        onPhotoState={setPhotoState}
      />
      <CropToolbar photo={photo} crop={crop} framing={framing} isEnabled={isEnabled} />
      {state.isTooSmallToTurn ? <Alert>{t('ucard.design.cropRotateTooSmall')}</Alert> : null}
      <Text className={ucardStyles.footnote}>
        {t('ucard.design.cropOutput', { width: crop.outputWidth, height: crop.outputHeight })}
      </Text>
      {error ? <Alert>{error}</Alert> : null}
      <Box className="gap-[4px]">
        <GradientButton
          text={t('ucard.design.cropApply')}
          isLoading={busy}
          disabled={!isEnabled}
          onPress={() => props.onApply(crop)}
        />
        <AppButton
          variant="ghost"
          text={t('ucard.design.cropCancel')}
          disabled={busy}
          onPress={props.onCancel}
        />
      </Box>
    </Box>
  );
}

function Alert({ children }: { children: string }) {
  return (
    <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
      {children}
    </Text>
  );
}
