/** Modules named `*.node.ts` stand in for device services while tests run. */
module.exports = {
  preset: 'jest-expo/android',
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/$1' },
  moduleFileExtensions: ['node.ts', 'node.tsx', 'ts', 'tsx', 'mjs', 'js', 'jsx', 'json', 'node'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '/android/', '/dist/', '/e2e/'],
  transformIgnorePatterns: [
    '/node_modules/(?!(.pnpm|((jest-)?react-native|@react-native(-community)?|expo|@expo|expo-.*|@expo-.*|react-native-.*|nativewind|lucide-react-native|viem|ox|abitype|@noble|@scure|ky|uuid|@stellar|@shopify)))',
  ],
};
