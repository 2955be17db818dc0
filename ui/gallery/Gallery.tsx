import { useFonts } from 'expo-font';
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import {
  type ColorMode,
  FONT_SIZE_PREFERENCE_VALUES,
  FONT_WEIGHT_PREFERENCE_VALUES,
  getFontSizeScale,
  normalizeFontSizePreference,
  normalizeFontWeightPreference,
} from '@/config/preferences';
import { changeLanguage, i18n, initI18n } from '../i18n/i18n';
import { FontScaleContext, FontWeightContext } from '../text/fontContexts';
import { FONT_FILES } from '../text/fontFiles';
import { Box } from '../toolkit/Box';
import { KeyboardProvider } from '../toolkit/keyboard';
import { UiKitProvider } from '../toolkit/UiKitProvider';
import { Choice } from './Choice';
import { ControlSamples } from './ControlSamples';
import { DialogSamples } from './DialogSamples';
import { RowSamples } from './RowSamples';
import { SheetSamples } from './SheetSamples';
import { TextSamples } from './TextSamples';

if (!i18n.isInitialized) initI18n();

/** "/gallery?mode=dark&size=large&weight=bold&language=vi&show=text" opens one look of one section. */
export function Gallery() {
  const params = useLocalSearchParams<Record<string, string>>();
  const [mode, setMode] = useState<ColorMode>('system');
  const [size, setSize] = useState(normalizeFontSizePreference(null));
  const [weight, setWeight] = useState(normalizeFontWeightPreference(null));
  const [isReady] = useFonts(FONT_FILES);

  useEffect(() => {
    if (params.mode === 'light' || params.mode === 'dark') setMode(params.mode);
    setSize(normalizeFontSizePreference(params.size));
    setWeight(normalizeFontWeightPreference(params.weight));
    void changeLanguage(params.language ?? 'en');
  }, [params.mode, params.size, params.weight, params.language]);

  if (!isReady) return null;
  const fontScale = getFontSizeScale(size);
  return (
    <KeyboardProvider>
      <SafeAreaProvider>
        <GestureHandlerRootView>
          <FontScaleContext value={fontScale}>
            <FontWeightContext value={weight}>
              <UiKitProvider mode={mode} fontScale={fontScale}>
                <ScrollView className="bg-background-0" contentContainerClassName="gap-6 p-4">
                  <Box className="gap-2">
                    <Choice values={['light', 'dark', 'system']} value={mode} onChange={setMode} />
                    <Choice values={FONT_SIZE_PREFERENCE_VALUES} value={size} onChange={setSize} />
                    <Choice
                      values={FONT_WEIGHT_PREFERENCE_VALUES}
                      value={weight}
                      onChange={setWeight}
                    />
                  </Box>
                  <Sections only={params.show} />
                </ScrollView>
              </UiKitProvider>
            </FontWeightContext>
          </FontScaleContext>
        </GestureHandlerRootView>
      </SafeAreaProvider>
    </KeyboardProvider>
  );
}

const SECTIONS = {
  text: TextSamples,
  controls: ControlSamples,
  rows: RowSamples,
  dialogs: DialogSamples,
  sheets: SheetSamples,
};

function Sections({ only }: { only?: string }) {
  return Object.entries(SECTIONS)
    .filter(([name]) => !only || name === only)
    .map(([name, Section]) => <Section key={name} />);
}
