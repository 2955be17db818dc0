/*
 * Asks Expo's autolinking tool which native packages and Expo projects belong to the Android
 * build. Both lists come from running the tool as a child process and parsing the JSON it prints,
 * so each call blocks until the tool is done.
 */
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { projectRoot } from '../../paths';

export type LinkedPackage = { name: string; root: string };
export type ExpoProject = { sourceDir: string; modules: { classifier: string }[] };

/** React Native and the packages whose native code the Android build takes in. */
export function listLinkedPackages(): LinkedPackage[] {
  const { dependencies } = autolink('react-native-config') as {
    dependencies: Record<string, LinkedPackage & { platforms: { android: object | null } }>;
  };
  // Packages whose android entry is null have no native part on this platform and drop out.
  const linked = Object.values(dependencies).filter(({ platforms }) => platforms.android);
  return [
    { name: 'react-native', root: join(projectRoot, 'node_modules/react-native') },
    ...linked,
  ];
}

export function listExpoProjects(): ExpoProject[] {
  const { modules } = autolink('resolve') as { modules: { projects?: ExpoProject[] }[] };
  // A module without projects adds nothing to the list.
  return modules.flatMap(({ projects }) => projects ?? []);
}

function autolink(command: string): unknown {
  const tool = join(
    projectRoot,
    'node_modules/expo-modules-autolinking/bin/expo-modules-autolinking',
  );
  const args = [`${tool}.js`, command, '--platform', 'android', '--json'];
  // Output may reach 2 ** 26 bytes, which is 64 MiB. Beyond that execFileSync throws, as it does
  // when the tool fails.
  const options = { cwd: projectRoot, encoding: 'utf8', maxBuffer: 2 ** 26 } as const;
  return JSON.parse(execFileSync(process.execPath, args, options));
}
