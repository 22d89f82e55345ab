/*
 * Draws the bordered box of one question: its text, a pressable row that adds answerers, and the
 * list of answerers below. It keeps no state of its own. The caller passes the answerers in and
 * both presses go back to it through callbacks, so a change shows once new props arrive.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { Icon, space, Text, Touchable, touchTarget } from '../foundation';
import { Answerers, Byline, type Answerer } from './Answerers';
import { ClaimStyle } from './claimStyle';
import { cardInk } from './parts';

const MaxShownLength = 4;

interface WorkflowQueryEditCellProps {
  question: string;
  questioner_user_name?: string;
  answerers: readonly Answerer[];
  onAddPress: () => void;
  /**
   * Handed to Answerers as it is, so that component decides when it is called and with which path
   * id.
   */
  onRemovePress: (pathId: number) => void;
}

/** A question as the one who asked it sees it: answerers can be added, and removed until they have answered. */
export function WorkflowQueryEditCell({ answerers, ...props }: WorkflowQueryEditCellProps) {
  const { theme } = useTheme();
  // The byline is dated by the first answerer, so the order of the list matters; an empty list
  // gives no date. The byline lies inside the touchable, so a press on it also calls onAddPress.
  return (
    <View style={ClaimStyle.BackgroundBorder}>
      <Text weight="bold" color={cardInk.primary} style={styles.question}>
        {props.question}
      </Text>
      <Touchable onPress={props.onAddPress} style={styles.row}>
        <Byline name={props.questioner_user_name} openDate={answerers[0]?.open_date} />
        <Icon name="WorkflowAddAnswerer" size={16} color={theme.primary} style={styles.add} />
        <Text size="caption" color={theme.primary}>
          {t('Approval.PickAnswerer')}
        </Text>
      </Touchable>
      <Answerers answerers={answerers} collapsedLength={MaxShownLength} onRemove={props.onRemovePress} />
    </View>
  );
}

/**
 * The automatic left margin on the icon takes up the free width of the row and pushes icon and
 * caption to its right end.
 */
const styles = StyleSheet.create({
  question: { marginHorizontal: space.md, marginTop: space.md },
  row: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
  },
  add: { marginLeft: 'auto' },
});
