import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { showFailureOf } from '@/services/failures';
import { readable, space, surface, testId, Text, Touchable } from '../foundation';
import { CellStyles } from '../kit/styles';
import { Swipeable, type SwipeableHandle } from './Swipeable';

export interface SwipeAction {
  actionText: string;
  actionTextColor: string;
  actionBackgroundColor: string;
  onPress: () => unknown;
  testID?: string;
}

export type SwipeOpenHandler = (row: { close(): void }) => void;

export interface SwipeableContainerCellProps {
  children: ReactNode;
  /** Offers no actions. */
  viewOnly: boolean;
  /** Sets the content in a bordered card. */
  withBorderFlag?: boolean;
  actions?: readonly SwipeAction[];
  onPress?: () => unknown;
  /** Stands at the right of the content. An input belongs here: inside a pressable, a screen reader can't reach it. */
  beside?: ReactNode;
  onSwipeOpen?: SwipeOpenHandler;
  testID?: string;
}

/** A row that reveals its actions when it is swiped to the left. Pressing one closes the row. */
export function SwipeableContainerCell(props: SwipeableContainerCellProps) {
  const { children, withBorderFlag } = props;
  const actions = props.viewOnly ? [] : (props.actions ?? []);
  const row = useRef<SwipeableHandle>(null);
  const [handle] = useState(() => ({ close: () => row.current?.close() }));

  const buttons = (
    <View style={[styles.actions, withBorderFlag && styles.levelWithCard]}>
      {actions.map(({ actionText, actionTextColor, actionBackgroundColor, onPress, testID }) => (
        <Touchable
          key={actionText}
          testID={testID}
          onPress={() => {
            handle.close();
            showFailureOf(onPress());
          }}
          style={[styles.action, { backgroundColor: readable(actionBackgroundColor, actionTextColor) }]}
        >
          <Text weight="bold" color={actionTextColor}>
            {actionText}
          </Text>
        </Touchable>
      ))}
    </View>
  );

  return (
    <Swipeable ref={row} enabled={actions.length > 0} actions={buttons} onWillOpen={() => props.onSwipeOpen?.(handle)}>
      <View {...testId(props.beside ? props.testID : undefined)} style={styles.row}>
        <Touchable
          role="link"
          testID={props.beside ? undefined : props.testID}
          pressedOpacity={1}
          // A browser ends a swipe with a click.
          onPress={() => !row.current?.moved && props.onPress?.()}
          // A screen reader can't swipe.
          accessibilityActions={actions.map(({ actionText }) => ({ name: actionText, label: actionText }))}
          onAccessibilityAction={({ nativeEvent }) =>
            showFailureOf(actions.find(({ actionText }) => actionText === nativeEvent.actionName)?.onPress())
          }
          style={[CellStyles.CellContainer, styles.content]}
        >
          {withBorderFlag ? (
            <View style={CellStyles.ContentBorder}>
              <View style={CellStyles.BorderContainer}>{children}</View>
            </View>
          ) : (
            children
          )}
        </Touchable>
        {props.beside}
      </View>
    </Swipeable>
  );
}

/** An `onSwipeOpen` for all rows of a list: a row that opens closes the one that was open. */
export function singleOpenRow(): SwipeOpenHandler {
  let open: { close(): void } | undefined;
  return (row) => {
    if (open !== row) open?.close();
    open = row;
  };
}

export function useSingleOpenRow(): SwipeOpenHandler {
  return useState(singleOpenRow)[0];
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', backgroundColor: surface.card },
  content: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  actions: { minWidth: 72 },
  levelWithCard: { paddingVertical: space.md },
  action: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.md },
});
