// For Metro alone: the browser build is set up in vite.config.ts.
module.exports = {
  presets: ['module:@react-native/babel-preset'],
  plugins: ['react-native-worklets/plugin'],
};
