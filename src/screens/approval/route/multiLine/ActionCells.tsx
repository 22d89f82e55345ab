/*
 * Draws the controls by which a submitter adds people to a route of parallel lines. The cells keep
 * no state: a press hands the chosen kind to the caller, who knows the place and opens the picker.
 * New steps and line ends get one control for each kind offered, while copies get a single button.
 */
import { StyleSheet, View } from 'react-native';
import {
  Button,
  flexible,
  hairline,
  Icon,
  isTextLarge,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import type { ApproverKind } from '../entries';
import { approverKindTitle } from '../pickers';

interface ActionProps {
  kinds: readonly ApproverKind[];
  /** Each control carries it with its kind. */
  testID: string;
  /**
   * Called with the kind alone, so the caller must already have bound the place into it.
   */
  onPress: (kind: ApproverKind) => unknown;
}

/** Adds steps of their own. */
export function SequenceAction({ kinds, testID, onPress }: ActionProps) {
  // The kind is both the key and the end of the test id: WORKFLOW_A_10 with kind user gives
  // WORKFLOW_A_10_user. Kinds must therefore not repeat in the list.
  return (
    <View style={[styles.buttons, wrapsWhenLarge()]}>
      {kinds.map((kind) => (
        <Button
          key={kind}
          title={approverKindTitle(kind)}
          icon="ActionAdd"
          look={kind === 'user' ? 'card' : 'secondary'}
          testID={`${testID}_${kind}`}
          onPress={() => onPress(kind)}
          style={isTextLarge() ? flexible : styles.button}
          faceStyle={styles.face}
        />
      ))}
    </View>
  );
}

/** Extends a line at its head or its tail. */
export function LineAction({ isHead, kinds, testID, onPress }: ActionProps & { isHead: boolean }) {
  const color = useTheme().action.positive.primary;
  return (
    <View style={[styles.links, isHead ? styles.head : styles.tail]}>
      {kinds.map((kind) => (
        <Touchable key={kind} testID={`${testID}_${kind}`} onPress={() => onPress(kind)} style={styles.link}>
          <Icon name="WorkflowEditApprover" size={16} color={color} />
          <Text color={color}>{approverKindTitle(kind)}</Text>
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Takes no kinds, as the screen binds the kind 'copy' itself, and its test id is fixed because the
 * copies belong to the whole route and not to a step.
 */
export function CopyAction({ onPress }: { onPress: () => unknown }) {
  return (
    <View style={styles.buttons}>
      <Button
        title={t('Approver.PickerType.addAsCC')}
        icon="ActionAdd"
        look="secondary"
        positive={false}
        testID="WORKFLOW_C"
        onPress={onPress}
        style={styles.button}
        faceStyle={[styles.face, styles.outlined]}
      />
    </View>
  );
}

/**
 * The border colour sits on the shared links style, but the width comes from head or tail alone: a
 * head row is ruled below and a tail row above.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.lg, paddingLeft: 48, paddingRight: space.lg, paddingBottom: space.xs },
  button: { flex: 1 },
  face: { minHeight: 36 },
  outlined: { borderColor: surface.border },
  links: { flexDirection: 'row', justifyContent: 'center', marginHorizontal: space.md, borderColor: surface.line },
  head: { borderBottomWidth: hairline },
  tail: { borderTopWidth: hairline },
  link: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs, paddingHorizontal: 18 },
});
