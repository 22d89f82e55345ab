const path = require('node:path');
const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');

/** The same short names as `paths` in tsconfig.json. */
const ALIASES = { '@/': 'src', '@contract/': 'contract', '@engines/': 'engines' };

/** Packages of which Metro would bundle more than is used. */
const PARTS_IN_USE = {
  // Its index brings a date library along.
  '@quidone/react-native-wheel-picker': 'src/base/index.ts',
  // Its section list asks for the other module format, which would bundle the list twice.
  '@legendapp/list/react-native': '../react-native.mjs',
};

function expandAlias(name) {
  if (Object.hasOwn(PARTS_IN_USE, name)) return path.join(__dirname, 'node_modules', name, PARTS_IN_USE[name]);
  const alias = Object.keys(ALIASES).find((prefix) => name.startsWith(prefix));
  return alias ? path.join(__dirname, ALIASES[alias], name.slice(alias.length)) : name;
}

module.exports = mergeConfig(getDefaultConfig(__dirname), {
  resolver: {
    useWatchman: false,
    blockList: [new RegExp(`^${path.join(__dirname, 'build').replace(/[^\w/]/g, '\\$&')}[/\\\\]`)],
    resolveRequest: (context, name, platform) => context.resolveRequest(context, expandAlias(name), platform),
  },
});
