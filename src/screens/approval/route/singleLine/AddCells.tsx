/*
 * Draws the cells with which a submitter adds someone between the steps of a route: a plain cell
 * for one action, and one for approvers that offers users and, where allowed, positions. Without
 * positions the approver cell falls back to the plain one, so its caller gets the same testID and
 * the same callback either way. The cells keep no state: the pressed kind goes up to the caller,
 * which opens the picker.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, ink, isTextLarge, radius, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { BottomRule } from '@/components/UIComponent/workflow/parts';
import { t } from '@/i18n';
import type { ApproverKind } from '../entries';
import { approverKindTitle } from '../pickers';

function PlusBadge() {
  return (
    <View style={styles.badge}>
      <Icon name="ActionAdd" size={20} color={ink.soft} />
    </View>
  );
}

interface WorkflowAddActionCellProps {
  typeTitle?: string;
  testID?: string;
  onPress?: () => unknown;
}

/** One add action between the steps of a route. The badge and the start of the caption take the press. */
export function WorkflowAddActionCell({ typeTitle, ...control }: WorkflowAddActionCellProps) {
  // The Touchable comes last and is positioned absolutely, so it lies over the badge and the
  // caption and takes their presses. It carries the title as its label, and the visible text is
  // aria-hidden so that a screen reader doesn't read it twice.
  return (
    <View style={styles.row}>
      <PlusBadge />
      <Text aria-hidden color={ink.soft} style={styles.caption}>
        {typeTitle}
      </Text>
      <BottomRule />
      <Touchable {...control} accessibilityLabel={typeTitle} pressedOpacity={1} style={styles.pressArea} />
    </View>
  );
}

interface AddApproverCellProps {
  withPositions: boolean;
  testID: string;
  onPress: (kind: ApproverKind) => unknown;
}

export function AddApproverCell({ withPositions, testID, onPress }: AddApproverCellProps) {
  if (!withPositions) {
    return <WorkflowAddActionCell typeTitle={t('workflow.TypeP')} testID={testID} onPress={() => onPress('user')} />;
  }
  // Both halves carry the same testID, so a test has to tell them apart by order or caption. With
  // large text each half gets a minimum width of 100%, and the wrapping row puts them on two
  // lines.
  return (
    <View style={styles.row}>
      {(['user', 'position'] as const).map((kind) => (
        <Touchable
          key={kind}
          testID={testID}
          onPress={() => onPress(kind)}
          style={[styles.half, isTextLarge() && styles.whole]}
        >
          <PlusBadge />
          <View style={styles.caption}>
            <Text size="caption" color={ink.soft}>
              {t('Approver.PickerType.addAsApproval')}
            </Text>
            <Text size="caption" weight="medium" color={ink.soft}>
              {approverKindTitle(kind)}
            </Text>
          </View>
        </Touchable>
      ))}
      <BottomRule />
    </View>
  );
}

/**
 * The press area spans 24 to 152 from the left of the row, while the badge fills 44 to 84. Change
 * paddingLeft, the badge width and pressArea together, or presses miss the badge.
 */
const styles = StyleSheet.create({
  // The badge stands under the avatars of the cards.
  row: {
    minHeight: 56,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingLeft: 44,
    paddingRight: space.sm,
  },
  half: { flex: 1, minHeight: 56, flexDirection: 'row', alignItems: 'center' },
  whole: { minWidth: '100%' },
  badge: {
    width: 40,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: surface.line,
  },
  caption: { flex: 1, marginLeft: space.md, marginRight: space.xs, paddingVertical: space.sm },
  pressArea: { position: 'absolute', left: 24, width: 128, top: space.xs, bottom: space.xs },
});
