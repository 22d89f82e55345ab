import { defineConfig } from 'vitest/config';

const PURE = ['{engines,server,src/common,src/i18n}/**/*.test.ts'];

export default defineConfig({
  define: { __DEV__: 'true' },
  resolve: {
    tsconfigPaths: true,
    alias: { 'react-native': 'react-native-web' },
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    projects: [
      // These keep nothing in their modules, so the test files can share them: loading them again takes longest.
      { extends: true, test: { name: 'pure', include: PURE, isolate: false } },
      {
        extends: true,
        test: {
          name: 'client',
          include: ['{src,host,scripts}/**/*.test.ts'],
          exclude: PURE,
          setupFiles: 'src/testSetup.ts',
        },
      },
    ],
    clearMocks: true,
    experimental: { fsModuleCache: true },
    // Only there to end a test that hangs: no result may depend on how busy the machine is.
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
});
