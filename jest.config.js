const moduleNameMapper = { '^@/(.*)$': '<rootDir>/$1' };

const transformIgnorePatterns = [
  '/node_modules/(?!(.pnpm|((jest-)?react-native|@react-native(-community)?|expo|@expo|expo-.*|@expo-.*|react-native-.*|nativewind|lucide-react-native|viem|ox|abitype|@noble|@scure|ky|uuid|@stellar|@shopify|standard-navigation)))',
];

/** Modules named `*.node.ts` stand in for device services while tests run. */
const moduleFileExtensions = [
  'node.ts',
  'node.tsx',
  'ts',
  'tsx',
  'mjs',
  'js',
  'jsx',
  'json',
  'node',
];

const app = {
  displayName: 'app',
  preset: 'jest-expo/android',
  transform: { '\\.mjs$': 'babel-jest' },
  resolver: 'react-native-worklets/jest/resolver.js',
  setupFiles: ['<rootDir>/ui/testing/loadMessages.ts', '<rootDir>/shell/testing/connectSwaps.ts'],
  setupFilesAfterEnv: ['<rootDir>/ui/testing/patience.ts'],
  moduleNameMapper,
  moduleFileExtensions,
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '/android/', '/dist/', '/e2e/', '/tools/'],
  transformIgnorePatterns,
};

/** The tools run in plain Node, with its own network and timers. */
const tools = {
  displayName: 'tools',
  testEnvironment: 'node',
  moduleNameMapper,
  moduleFileExtensions,
  transformIgnorePatterns,
  testMatch: ['<rootDir>/tools/**/*.test.ts'],
};

// The first test of a file waits for its chain or compiler, on a busy machine for long.
module.exports = { projects: [app, tools], testTimeout: 20_000 };
