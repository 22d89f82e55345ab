const path = require('node:path');
const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');

/** The same short names as `paths` in tsconfig.json. */
const ALIASES = { '@/': 'src', '@contract/': 'contract', '@engines/': 'engines' };

function expandAlias(name) {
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
