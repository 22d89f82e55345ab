// For Metro alone: the browser build is set up in vite.config.ts.
module.exports = {
  // As in React Native's own builds, what Hermes understands (classes, say) is left as it is.
  presets: [['module:@react-native/babel-preset', { unstable_transformProfile: 'hermes-stable' }]],
};
