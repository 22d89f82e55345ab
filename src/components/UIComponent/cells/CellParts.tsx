import type { ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Maybe } from '@contract/base';
import { Colors } from '@/common/theme';
import {
  flexible,
  Icon,
  ink,
  isTextLarge,
  space,
  testId,
  Text,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '../foundation';
import { CellStyles } from '../kit/styles';
import type { TitleFontProps } from './columnCell';

/** Goes inside the title's text. */
export function RequiredMark() {
  return <Text color={Colors.ClaimInvalid}>{'\u00a0*'}</Text>;
}

export function CellSeparator() {
  return <View style={CellStyles.SeperateBottom} />;
}

export function CellArrow() {
  return <Icon name="ArrowRightGray" size={16} />;
}

interface CellRowProps {
  hideSeparator?: boolean;
  children: ReactNode;
}

/** A title at the left and a value at the right, between the form's margins. */
export function CellRow({ hideSeparator, children }: CellRowProps) {
  return (
    <View style={[CellStyles.Container, styles.row, wrapsWhenLarge()]}>
      {children}
      {!hideSeparator && <CellSeparator />}
    </View>
  );
}

interface CellTitleProps extends TitleFontProps {
  title: Maybe<string>;
  titleColor?: string;
  required?: boolean;
  hasExtraInfo?: boolean;
  /** The most that the title may take of the window's width. A large text takes what it needs. */
  widthShare?: number;
  onPress?: () => unknown;
  /** Without `onPress`, a tap on the title is one on the input beside it. A screen reader goes there directly. */
  onTap?: () => void;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  /** Stands under the title. */
  children?: ReactNode;
}

export function CellTitle(props: CellTitleProps) {
  const { titleColor = Colors.DarkGray, widthShare = 1 / 2, onPress, testID } = props;
  const { width } = useWindowDimensions();
  const style = [styles.title, { maxWidth: isTextLarge() ? '100%' : width * widthShare } as const, props.style];
  const content = (
    <>
      <View style={styles.titleLine}>
        <Text size={props.titleSize} weight={props.titleWeight} color={titleColor} style={styles.shrinking}>
          {props.title}
          {props.required && <RequiredMark />}
        </Text>
        {props.hasExtraInfo && <Icon name="ExtraInfo" size={14} />}
      </View>
      {props.children}
    </>
  );
  if (onPress) return <Touchable {...{ onPress, testID, style }}>{content}</Touchable>;
  return props.onTap ? (
    <Pressable {...testId(testID)} accessible={false} tabIndex={-1} onPress={props.onTap} style={style}>
      {content}
    </Pressable>
  ) : (
    <View {...testId(testID)} style={style}>
      {content}
    </View>
  );
}

interface CellValueProps {
  value: Maybe<string>;
  /** Shown while there is no value. */
  hint?: Maybe<string>;
  selectable?: boolean;
  testID?: string;
}

export function CellValue({ value, hint, ...text }: CellValueProps) {
  return (
    <Text
      {...text}
      align="right"
      color={value ? ink.strong : ink.muted}
      numberOfLines={value && text.selectable ? undefined : 2}
      style={styles.value}
    >
      {value || hint}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: space.lg, columnGap: space.md },
  title: { minWidth: touchTarget, minHeight: touchTarget, justifyContent: 'center', paddingVertical: space.sm },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  shrinking: { flexShrink: 1 },
  value: { ...flexible, alignSelf: 'center', marginVertical: space.sm },
});
