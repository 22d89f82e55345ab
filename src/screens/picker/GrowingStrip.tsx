import { useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

/** A row that scrolls sideways and keeps its latest entry in sight. */
export function GrowingStrip({ style, ...props }: ScrollViewProps) {
  const strip = useRef<ScrollView>(null);
  return (
    <ScrollView
      {...props}
      ref={strip}
      horizontal
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={() => strip.current?.scrollToEnd()}
      style={[{ flexGrow: 0, flexShrink: 0 }, style]}
    />
  );
}
