/*
 * Gathers the specs of all kinds of native code into one object, by running a reader for each kind
 * over the linked packages. Three lists of C++ functions have no reader of their own: their names
 * are matched straight out of a single source file each. Expo's modules are read before the rest
 * is put together, because the view properties are derived from them as well.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from '../../paths';
import { listExpoProjects, listLinkedPackages } from './linkedPackages';
import { readAnnotatedModules } from './readAnnotatedModules';
import { readBrowserNames } from './readBrowserNames';
import { readExpoModules } from './readExpoModules';
import { readNitroObjects } from './readNitroObjects';
import { readTurboModules } from './readTurboModules';
import { readViewProperties } from './readViewProperties';
import type { NativeSpecs } from './types';

const VIEW_TREE = 'react-native/ReactCommon/react/renderer/uimanager/UIManagerBinding.cpp';
const WORKLETS =
  'react-native-worklets/Common/cpp/worklets/NativeModules/JSIWorkletsModuleProxy.cpp';
const ANIMATIONS =
  'react-native-reanimated/Common/cpp/reanimated/NativeModules/ReanimatedModuleProxy.cpp';

/**
 * Matches a call such as addMethod<2>(rt, object, "start" and keeps "start"; the first two
 * arguments must be plain words.
 */
const ADDED = /addMethod<\d+>\(\s*\w+,\s*\w+,\s*"(\w+)"/g;

/** A new version of a library brings its new list: nothing here is written down by hand. */
export function readNativeSpecs(): NativeSpecs {
  const packages = listLinkedPackages();
  const annotated = readAnnotatedModules(packages);
  const expo = readExpoModules(listExpoProjects());
  // For a name in both sources, the later spread wins: the generated specification replaces the
  // annotated module as a whole.
  return {
    turbo: { ...annotated.modules, ...readTurboModules(packages) },
    annotatedViews: annotated.views,
    expo,
    nitro: readNitroObjects(packages),
    viewTree: readNames(VIEW_TREE, /methodName == "(\w+)"/g),
    worklets: readNames(WORKLETS, ADDED),
    animations: readNames(ANIMATIONS, ADDED),
    browserNames: readBrowserNames(),
    viewProperties: readViewProperties(expo),
  };
}

function readNames(path: string, pattern: RegExp): string[] {
  const source = readFileSync(join(projectRoot, 'node_modules', path), 'utf8');
  const names = Array.from(source.matchAll(pattern), ([, name = '']) => name);
  // An empty list would look like a library without functions, so a pattern that no longer matches
  // stops the run here.
  if (names.length === 0) throw new Error(`${path} registers its functions in another way now`);
  return names;
}
