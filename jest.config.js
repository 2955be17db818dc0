const moduleNameMapper = { '^@/(.*)$': '<rootDir>/$1' };

const transformIgnorePatterns = [
  '/node_modules/(?!(.pnpm|((jest-)?react-native|@react-native(-community)?|expo|@expo|expo-.*|@expo-.*|react-native-.*|nativewind|lucide-react-native|viem|ox|abitype|@noble|@scure|ky|uuid|@stellar|@shopify)))',
];

/** Modules named `*.node.ts` stand in for device services while tests run. */
const app = {
  displayName: 'app',
  preset: 'jest-expo/android',
  moduleNameMapper,
  moduleFileExtensions: ['node.ts', 'node.tsx', 'ts', 'tsx', 'mjs', 'js', 'jsx', 'json', 'node'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '/android/', '/dist/', '/e2e/', '/tools/'],
  transformIgnorePatterns,
};

/** The tools run in plain Node, with its own network and timers. */
const tools = {
  displayName: 'tools',
  testEnvironment: 'node',
  moduleNameMapper,
  transformIgnorePatterns,
  testMatch: ['<rootDir>/tools/**/*.test.ts'],
};

module.exports = { projects: [app, tools] };
