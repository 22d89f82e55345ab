import { dirname, join, resolve } from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig, normalizePath, type Plugin } from 'vite';

const fromRoot = (path: string) => normalizePath(resolve(import.meta.dirname, path));

const EXTENSIONS = ['.web.tsx', '.web.ts', '.web.mjs', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.jsx', '.json'];

/** The client gets the host's react-native, which plays a phone. Libraries must go on knowing it is a browser. */
function reactNative(): Plugin {
  return {
    name: 'react-native',
    enforce: 'pre',
    resolveId: {
      filter: { id: /^react-native$/ },
      handler(_source, importer, options) {
        if (importer && !importer.includes('node_modules')) return fromRoot('host/native/reactNative.ts');
        return this.resolve('react-native-web', importer, options);
      },
    },
  };
}

/** The navigator's browser version ignores the back key, which the host's Android phone has. */
function navigatorBackKey(): Plugin {
  return {
    name: 'navigator-back-key',
    enforce: 'pre',
    resolveId: {
      filter: { id: /^\.\/useBackButton(\.js)?$/ },
      handler: (_source, importer) => importer && normalizePath(join(dirname(importer), 'useBackButton.native.js')),
    },
  };
}

/** The drawing library's touch sound is for phones alone, and asks react-native for what its browser version lacks. */
function withoutTouchSound(): Plugin {
  return {
    name: 'without-touch-sound',
    load: { filter: { id: /NativeSvgSoundModule/ }, handler: () => 'export default undefined;' },
  };
}

/** What lets the phone's packages run in a browser. */
const standIns = () => [reactNative(), navigatorBackKey(), withoutTouchSound()];

/** Packages made for phones ship JSX in .js files. */
const forPhonePackages = { moduleTypes: { '.js': 'jsx' } } as const;

export default defineConfig(({ mode }) => {
  const isProduction = mode === 'production';
  const define = { __DEV__: String(!isProduction), global: 'globalThis' };
  return {
    root: fromRoot('host'),
    plugins: [standIns(), react()],
    define,
    resolve: {
      extensions: EXTENSIONS,
      alias: { '@': fromRoot('src'), '@contract': fromRoot('contract'), '@engines': fromRoot('engines') },
    },
    legacy: { inconsistentCjsInterop: true },
    optimizeDeps: {
      rolldownOptions: {
        ...forPhonePackages,
        resolve: { extensions: EXTENSIONS },
        transform: { define },
        plugins: standIns(),
      },
    },
    build: {
      outDir: fromRoot('build/web'),
      emptyOutDir: true,
      minify: isProduction,
      reportCompressedSize: false,
      chunkSizeWarningLimit: 4000,
      rolldownOptions: {
        ...forPhonePackages,
        input: ['index', 'phone', 'gallery'].map((page) => fromRoot(`host/${page}.html`)),
      },
    },
  };
});
