import { defineConfig } from 'vitest/config';

export default defineConfig({
  define: { __DEV__: 'true' },
  resolve: {
    tsconfigPaths: true,
    alias: { 'react-native': 'react-native-web' },
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    include: ['{src,engines,server,host,scripts}/**/*.test.ts'],
    setupFiles: 'src/testSetup.ts',
    clearMocks: true,
    experimental: { fsModuleCache: true },
    // Only there to end a test that hangs: no result may depend on how busy the machine is.
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
});
