/*
 * Holds the typed text and shows it at once, while reports to the owner go through a reporter that
 * spaces them. The owner can't set the text from outside; it only hears of changes.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { t } from '@/i18n';
import { useBlurWithKeyboard } from '@/services/host/useBlurWithKeyboard';
import { useTheme } from '@/store';
import { space } from '../foundation';
import { SearchField } from './SearchField';
import { createSearchReporter } from './searchReporter';

export interface SearchBarViewProps {
  /** Called at most every 300 ms, and always with the last text of a burst. */
  onChangeText: (text: string, time: number) => void;
  placeholder?: string;
  marginHorizontal?: number;
  marginVertical?: number;
  placeholderTextColor?: string;
  textColor?: string;
}

/** The search field of pickers and search screens. */
export function SearchBarView({
  onChangeText,
  placeholder = t('button.search'),
  marginHorizontal = space.lg,
  marginVertical = space.xs,
  ...colors
}: SearchBarViewProps) {
  const { theme } = useTheme();
  const input = useRef<TextInput>(null);
  const [text, setText] = useState('');

  // Created once per mounted field, so that a render between two keystrokes doesn't start a new
  // reporter.
  const [reporter] = useState(() => createSearchReporter(onChangeText));
  // Runs after every render, without dependencies, so that reports reach the latest `onChangeText`
  // and not the one from the first render.
  useLayoutEffect(() => reporter.reportTo(onChangeText));
  // Returns `cancel` as the cleanup, which runs when the field unmounts.
  useEffect(() => reporter.cancel, [reporter]);
  useBlurWithKeyboard(input);

  return (
    <SearchField
      {...colors}
      ref={input}
      value={text}
      placeholder={placeholder}
      iconColor={theme.primary}
      testID="SearchBarInput"
      style={{ marginHorizontal, marginVertical }}
      onChangeText={(typed) => {
        setText(typed);
        reporter.change(typed);
      }}
      onClear={() => {
        setText('');
        reporter.clear();
      }}
    />
  );
}
