import { useEffect, useRef, useState } from 'react';
import { View, type KeyboardAvoidingViewProps } from 'react-native-web';
import { Keyboard } from './keyboard';

/** The browser's stand-in never makes room. This one does, for the behaviour "padding". */
export function KeyboardAvoidingView({
  behavior,
  keyboardVerticalOffset: _,
  style,
  ...view
}: KeyboardAvoidingViewProps) {
  const frame = useRef<View>(null);
  const [covered, setCovered] = useState(0);

  useEffect(() => {
    if (behavior !== 'padding') return undefined;
    const measure = () =>
      frame.current?.measureInWindow((_x, top, _width, height) =>
        setCovered(top + height - (Keyboard.metrics()?.screenY ?? Infinity)),
      );
    const listeners = ['keyboardDidShow', 'keyboardDidHide'].map((name) => Keyboard.addListener(name, measure));
    return () => listeners.forEach((listener) => listener.remove());
  }, [behavior]);

  // As on a phone, the input that called the keyboard stays in sight.
  useEffect(() => {
    if (covered > 0) document.activeElement?.scrollIntoView({ block: 'nearest' });
  }, [covered]);

  return <View {...view} ref={frame} style={[style, covered > 0 && { paddingBottom: covered }]} />;
}
