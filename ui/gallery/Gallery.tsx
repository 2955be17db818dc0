/*
 * Shows the gallery's sections in one scroll view, below pills for color mode, font size and font
 * weight. An effect writes the route's parameters into the app store, and the pills read from that
 * store and write to it. The route therefore sets the first look, and a press holds until a
 * parameter changes. Sections from the caller are merged with the built-in ones, and the route can
 * narrow them to one.
 */
import { type ComponentType, useEffect } from 'react';
import { ScrollView } from 'react-native';
import {
  type ColorMode,
  FONT_SIZE_PREFERENCE_VALUES,
  FONT_WEIGHT_PREFERENCE_VALUES,
  isAppLanguage,
  normalizeFontSizePreference,
  normalizeFontWeightPreference,
} from '@/config/preferences';
import { useAppStore } from '@/wallet/store/appStore';
import { useRouteText } from '../navigation/useRouteText';
import { Box } from '../toolkit/Box';
import { Choice } from './Choice';
import { ControlSamples } from './ControlSamples';
import { DialogSamples } from './DialogSamples';
import { RowSamples } from './RowSamples';
import { SheetSamples } from './SheetSamples';
import { TextSamples } from './TextSamples';

/** Sections of features, by name: this folder knows none. */
export type GallerySections = Readonly<Record<string, ComponentType>>;

/**
 * These are both the pills, in this order, and the modes accepted from the route.
 */
const COLOR_MODES: readonly ColorMode[] = ['light', 'dark', 'system'];

/**
 * "/gallery?mode=dark&size=large&weight=bold&language=vi&show=text" opens one look of one section.
 * The look is that of the whole app: these are the user's own preferences.
 */
export function Gallery({ more }: { more: GallerySections }) {
  const mode = useRouteText('mode');
  const size = useRouteText('size');
  const weight = useRouteText('weight');
  const language = useRouteText('language');
  const store = useAppStore();
  // The parameters alone are dependencies, so a preference changed by a pill does not run the
  // effect again and get overwritten.
  useEffect(() => {
    // Reading the store here, without subscribing, keeps it out of the dependencies.
    const app = useAppStore.getState();
    // A missing or unknown mode sets "system" rather than keeping the current mode.
    app.setColorMode(COLOR_MODES.find((known) => known === mode) ?? 'system');
    app.setFontSizePreference(normalizeFontSizePreference(size));
    app.setFontWeightPreference(normalizeFontWeightPreference(weight));
    // The other three preferences are set on each run, but an unknown language leaves the current
    // one in place.
    if (isAppLanguage(language)) app.setLanguage(language);
  }, [mode, size, weight, language]);

  return (
    <ScrollView className="bg-background-0" contentContainerClassName="gap-6 p-4">
      <Box className="gap-2">
        <Choice values={COLOR_MODES} value={store.colorMode} onChange={store.setColorMode} />
        <Choice
          values={FONT_SIZE_PREFERENCE_VALUES}
          value={store.fontSizePreference}
          onChange={store.setFontSizePreference}
        />
        <Choice
          values={FONT_WEIGHT_PREFERENCE_VALUES}
          value={store.fontWeightPreference}
          onChange={store.setFontWeightPreference}
        />
      </Box>
      <Sections all={{ ...SECTIONS, ...more }} only={useRouteText('show')} />
    </ScrollView>
  );
}

/**
 * The keys are the names that "show" accepts. Gallery spreads the caller's sections after these,
 * so one with the same name replaces the built-in section. The constant may stand below Gallery
 * because it is read at rendering, after the module has loaded.
 */
const SECTIONS: GallerySections = {
  text: TextSamples,
  controls: ControlSamples,
  rows: RowSamples,
  dialogs: DialogSamples,
  sheets: SheetSamples,
};

/**
 * An empty name shows all sections, and an unknown one shows none.
 */
function Sections({ all, only }: { all: GallerySections; only: string }) {
  return Object.entries(all)
    .filter(([name]) => !only || name === only)
    .map(([name, Section]) => <Section key={name} />);
}
